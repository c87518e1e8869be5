namespace Brindlefog;

/// <summary>What the raid screens work with, and where they lead.</summary>
public sealed record RaidSurroundings(
    Raids Raids, Currencies Currencies, CurrencyBoni CurrencyBoni, Avatars Avatars, Rewards Rewards, Ads Ads, ITraps Traps, IBattleStarter Battles, IViews Views)
{
    public RaidSurroundings(Features features, IBattleStarter battles, IViews views)
        : this(features.Raids, features.Currencies, features.CurrencyBoni, features.Avatars, features.Rewards, features.Ads, features.Traps, battles, views)
    {
    }

    /// <summary>Leads to where squads are put together.</summary>
    public Action EditSquad { get; init; } = () => { };

    /// <summary>What the first win of this stage of the main raid opens, by its level.</summary>
    public Func<int, UnlockNotificationPopup.VM?> FindUnlock { get; init; } = _ => null;

    /// <summary>So many stages were won or jumped over, in whichever raid: answers what that has opened below the map.</summary>
    public Func<int, UnlockNotificationPopup.VM?> CountWins { get; init; } = _ => null;

    /// <summary>Tells more of another player, by his id.</summary>
    public Action<string> ShowPlayer { get; init; } = _ => { };

    /// <summary>Something helpful after a lost fight.</summary>
    public Action ShowHint { get; init; } = () => { };

    /// <summary>Nobody fights without a squad.</summary>
    public void AskForSquad() => Views.Open(new PopupUI.VM(
        Localizer.L(LC.AVATARS_POPUP_SQUAD_EMPTY_TITLE), Localizer.L(LC.AVATARS_POPUP_SQUAD_EMPTY_DESCRIPTION),
        [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_EDIT), EditSquad)], showCloseBtn: true));
}
