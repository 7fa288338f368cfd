#pragma once

// Ratings for hit notes, from best to worst. COOL is worse than GOOD.
enum class HitRating { PERFECT, GOOD, COOL, BAD };
