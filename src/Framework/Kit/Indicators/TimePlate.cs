namespace Brindlefog.Framework;

/// <summary>Shows how long something still lasts.</summary>
public sealed class TimePlate : Plate
{
    readonly DynamicFont time = new(FontStyle.Title3) { FontSize = 38, Color = Palette.Text, Shrinks = true };

    public TimePlate() : base(4)
    {
        Size = new(264, 76);
        Padding = new(14, 4, 14, 4);
        Add(new Row(12) { Children = [new Icon("clock", 56), time] });
    }

    public string Text { get => time.Text; set => time.Text = value; }

    /// <summary>Whether little time remains. It is shown in red then.</summary>
    public bool IsUrgent { set => time.Color = value ? Palette.Warning : Palette.Text; }
}
