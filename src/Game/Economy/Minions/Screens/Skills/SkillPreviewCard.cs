namespace Brindlefog;

sealed class SkillPreviewCard : Plate
{
    public SkillPreviewCard(SkillPreview theatre, Node text) : base(0)
    {
        PinnedTo = Anchors.Fill;
        text.Grow = 1;
        Children = [new Column { Padding = new(6), Children = [theatre, text] }];
    }
}
