#pragma once

// How well a note was hit.
enum class HitRating { PERFECT, GOOD, COOL, BAD };
