/*
 * Draws a tab whose look follows IsOpen. The setter changes picture, icon size, label colour and
 * height in one go, while OnStateChanged adjusts the label of a closed tab for hover and focus.
 * The button doesn't open itself: a click calls the action passed in, and the owner sets IsOpen.
 */
namespace Brindlefog;

/// <summary>A tab of the shop, drawn as a sign on two ropes. The open one hangs lower and is lit.</summary>
public sealed class ShopTabButton : Button
{
    public const float DefaultHeight = 132;

    const float OpenOffset = 12;

    static readonly Picture plain = Pictures.Get("shop/shop-sign"), lit = Pictures.Get("shop/shop-sign-open");

    /// <summary>
    /// Carries all visible parts, so that it can move while the button keeps the position and
    /// pointer area given by the layout.
    /// </summary>
    readonly Node board = new() { PinnedTo = Anchors.Fill };
    readonly Image wood = new(plain) { Slices = new(64, 0), PinnedTo = Anchors.Fill };
    readonly Icon icon;
    readonly DynamicFont label;
    readonly MapAlert alert = new(60) { PinnedTo = Anchors.TopRight, Pivot = new(.5f), Position = new(-20, -50) };

    public ShopTabButton(string icon, string key, Action clicked)
    {
        Clicked = clicked;
        Height = DefaultHeight;
        board.Children =
        [
            wood,
            this.icon = new Icon(icon, 52) { PinnedTo = Anchors.Top, Pivot = new(.5f), Position = new(0, -48) },
            label = new DynamicFont(FontStyle.Digits, key)
            {
                FontSize = 31, Shrinks = true, Horizontal = HorizontalAlignment.Center,
                PinnedTo = Anchors.TopEdge, Pivot = new(.5f), Position = new(0, -91), SizeDelta = new(-24, 44),
            },
            alert,
        ];
        Add(board);
        // Runs the setter to apply the closed look. It needs icon and label, so it has to come
        // after they are assigned.
        IsOpen = false;
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            wood.Picture = value ? lit : plain;
            icon.Size = new(value ? 60 : 52);
            label.Color = value ? Palette.Gold : Palette.SecondaryText;
            board.StopAnimations();
            // A tab that isn't on screen takes its end position at once instead of being seen
            // moving later.
            if (IsActiveInTree)
                board.MoveYTo(value ? -OpenOffset : 0, .2, Ease.OutBack);
            else
                board.Position = new(0, value ? -OpenOffset : 0);
        }
    }

    public bool HasAlert { set => alert.SetStatus(value); }

    protected override void OnClick()
    {
        // A click on the open tab gives neither a sound nor a call of the action.
        if (IsOpen)
            return;
        Sounds.Play("Switch_Tab");
        base.OnClick();
    }

    protected override void OnStateChanged()
    {
        // The open tab is left out, so that it keeps its gold label under the pointer.
        if (!IsOpen)
            label.Color = IsHovered || IsFocused ? Palette.Text : Palette.SecondaryText;
    }
}
