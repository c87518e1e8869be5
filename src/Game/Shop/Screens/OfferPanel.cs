/*
 * Shows a panel on the map that opens the offer and repeats the timer's text as its detail, while
 * a bat hovers on it, moved anew in each update.
 */
namespace Brindlefog;

/// <summary>The current special offer on the map, with its remaining time.</summary>
sealed class OfferPanel : View<ShopItemTimerUI.VM>
{
    readonly Image bat = new("shop/offer-bat") { Width = 150, PinnedTo = Anchors.Left, Pivot = new(.5f), Position = new(44, 6), IgnoresPointer = true };

    /// <param name="open">Opens the offer.</param>
    public OfferPanel(Action open)
    {
        PinnedTo = Anchors.TopLeft;
        var panel = new MapPanel(icon: "", LC.SHOP_TAB_SPECIAL, open) { IsLocked = false };
        panel.Add(bat);
        Children = [panel];
        Observe(vm => panel.Detail = vm.TimerText);
    }

    protected override bool StretchesByDefault => false;

    protected override void OnUpdate()
    {
        base.OnUpdate();
        var time = Stage!.Loop.Time;
        // Both values follow from the time alone, so uneven frames can't make the bat drift. Y
        // swings between 1 and 11, the rotation between -3 and 3, at different speeds.
        bat.Position = bat.Position with { Y = 6 + 5 * (float)Math.Sin(time * 3.1) };
        bat.Rotation = 3 * (float)Math.Sin(time * 1.7);
    }
}
