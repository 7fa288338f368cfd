#include "engine/ui/Clip.h"

#include "engine/draw/DrawList.h"
#include "engine/ui/Element.h"

void Clip::OnDraw(DrawList& list, const glm::mat4&) { list.PushClip(ScreenRect(Object())); }
void Clip::OnDrawEnd(DrawList& list) { list.PopClip(); }

REGISTER_TYPE(Clip);
