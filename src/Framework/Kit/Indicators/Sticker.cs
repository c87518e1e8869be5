namespace Brindlefog.Framework;

/// <summary>A sticker for what players must not overlook: "New!", "-30%".</summary>
public class Sticker : Node
{
    readonly DynamicFont label;

    public Sticker(string key = "", float size = 172)
    {
        Size = new(size);
        Rotation = 12;
        Children =
        [
            new Image("kit/red-star") { PinnedTo = Anchors.Fill },
            (label = new DynamicFont(FontStyle.Button, key)
            {
                FontSize = size * .25f, Shrinks = true, PinnedTo = Anchors.Center, Size = new(size * .82f, size * .4f),
            }),
        ];
    }

    /// <summary>Translated already.</summary>
    public string Text { get => label.Text; set => label.Text = value; }

    /// <summary>Comes down like a stamp. The caller starts the animation.</summary>
    public Animation StampDown() => new Sequence(this)
        .Call(() =>
        {
            (Scale, Alpha) = (new(2.2f), 0);
        })
        .Append(this.ScaleTo(1, .16, Ease.InQuad)).Join(this.FadeTo(1, .08))
        .Append(this.PunchScale(.12f, .2));
}
