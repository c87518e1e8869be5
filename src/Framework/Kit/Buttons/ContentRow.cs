namespace Brindlefog.Framework;

/// <summary>
/// What stands in the middle of a control: icons and a text, from one side to the other. The control is as wide as this
/// unless it is told otherwise, so it hears when the content changes.
/// </summary>
sealed class ContentRow : Row
{
    readonly Action changed;

    public ContentRow(float gap, float padding, Action changed) : base(gap)
    {
        this.changed = changed;
        Padding = new(padding, 0);
        Justify = Alignment.Center;
    }

    protected override void OnChildChanged(Node child)
    {
        // Beside an icon an empty text would leave a gap.
        if (child is Label text)
            text.Active = text.Text.Length > 0;
        changed();
    }
}
