/*
 * Stacks a skill preview above a text node that takes the remaining height.
 */
namespace Brindlefog;

sealed class SkillPreviewCard : Plate
{
    public SkillPreviewCard(SkillPreview preview, Node text) : base(padding: 0)
    {
        PinnedTo = Anchors.Fill;
        text.Grow = 1;
        Children = [new Column { Padding = new(6), Children = [preview, text] }];
    }
}
