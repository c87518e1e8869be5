namespace Brindlefog.Framework;

/// <summary>
/// The icons and the text of a control. It reports when they change, because the control is as wide as its content by default.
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
        // An empty text would leave a gap beside an icon.
        if (child is Label text)
            text.Active = text.Text.Length > 0;
        changed();
    }
}
