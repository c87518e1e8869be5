/*
 * Draws the closed box with its label and arrow, and leaves opening and selecting to the base
 * class, which works through the overrides here. The list gets Select as its callback, so a pick
 * goes to the base, and OnStateChanged copies the selected option into the label. Highlight
 * changes are passed on to the list.
 */
namespace Brindlefog.Framework;

/// <summary>A drop-down list. It opens below the box, or above it if there is too little space.</summary>
public class ChoiceBox : DropDown
{
    const float ArrowWidth = 82;

    readonly PressAnimation pressAnimation;
    readonly DynamicFont label;
    ChoiceList? list;

    public ChoiceBox(IReadOnlyList<string>? options = null, int index = 0, Action<int>? changed = null)
    {
        pressAnimation = new(this);
        Height = Metrics.FieldHeight;
        MinSize = new(300, 0);
        label = new DynamicFont(FontStyle.Description) { Shrinks = true, Vertical = VerticalAlignment.Middle };
        label.Fill(32, 8, ArrowWidth + 10, 14);
        // The gold field spans width - 82 to width - 6, so its middle is 44 from the right edge.
        Children = [label, new Icon("arrow") { PinnedTo = Anchors.Right, Pivot = new(.5f), Position = new(-44, 5), Rotation = -90 }];
        Options = options ?? [];
        SetWithoutNotify(index);
        // Assigned after the initial index, so that setting up the box reports no change.
        Changed = changed;
    }

    protected override bool StretchesByDefault => true;

    protected override void OnStateChanged()
    {
        label.Text = SelectedOption;
        label.Color = IsEnabled ? null : Palette.DisabledText;
        pressAnimation.Update();
    }

    protected override void OnClick()
    {
        // IsOpen is read before the base handles the click, so an open box plays the closing
        // sound.
        ButtonSFX.Play(IsOpen ? ButtonSFX.SoundType.Close : ButtonSFX.SoundType.Open);
        base.OnClick();
    }

    protected override Node CreateList() => list = new ChoiceList(this, Select);

    /// <summary>
    /// There is no list until CreateList has run.
    /// </summary>
    protected override void OnHighlightChanged() => list?.Highlight(HighlightedIndex);

    protected override void OnDraw(DrawContext context)
    {
        using var fade = new OpacityLayer(context, Size, IsEnabled ? 1 : .5f);
        var canvas = context.Canvas;
        var (width, height) = (Size.X, Size.Y);
        var gold = ButtonColor.Gold;
        var glow = .35f * pressAnimation.HoverAmount;
        canvas.DrawOutlinedBox(3, 3, width - 6, height - 6, 20, ButtonColor.Grey.DisabledLip);
        // The face above it ends at height - 16, which leaves a strip of this box visible as the
        // lip.
        canvas.DrawBox(6, 6, width - 12, height - 22, 17, Palette.PanelEdge.Lerp(Palette.Rim, glow));
        canvas.DrawBox(14, 11, width - ArrowWidth - 30, 10, 5, Palette.Rim.MultiplyAlpha(.7f));
        canvas.DrawGradientBox(width - ArrowWidth, 6, ArrowWidth - 6, height - 22, 17, gold.Top.Lerp(gold.Light, glow), gold.Bottom.Lerp(gold.Light, glow));
        canvas.DrawLine(width - ArrowWidth, 6, width - ArrowWidth, height - 16, Paints.Stroke(Palette.Ink, Metrics.OutlineWidth));
    }
}
