namespace Brindlefog;

/// <summary>What the raid screens need from the rest of the game.</summary>
public sealed record RaidDependencies(
    Raids Raids, Currencies Currencies, CurrencyBoni CurrencyBoni, Avatars Avatars, Rewards Rewards, Ads Ads, ITraps Traps, IBattleStarter Battles, IViews Views)
{
    public RaidDependencies(Features features, IBattleStarter battles, IViews views)
        : this(features.Raids, features.Currencies, features.CurrencyBoni, features.Avatars, features.Rewards, features.Ads, features.Traps, battles, views)
    {
    }

    /// <summary>Opens the screen where the squad is edited.</summary>
    public Action EditSquad { get; init; } = () => { };

    /// <summary>
    /// Called with the level of a main raid stage that was won for the first time. Returns a notice if that unlocks something on
    /// the map.
    /// </summary>
    public Func<int, UnlockNotificationPopup.VM?> FindUnlock { get; init; } = _ => null;

    /// <summary>
    /// Called with the number of stages won or skipped in any raid. Returns a notice if that unlocks a room of the dungeon.
    /// </summary>
    public Func<int, UnlockNotificationPopup.VM?> RecordWins { get; init; } = _ => null;

    /// <summary>Opens the details of the player with this id.</summary>
    public Action<string> ShowPlayer { get; init; } = _ => { };

    /// <summary>Called after a defeat, to show a hint.</summary>
    public Action ShowHint { get; init; } = () => { };

    /// <summary>Tells the player that a fight needs a squad.</summary>
    public void AskForSquad() => Views.ShowPopup(new PopupUI.VM(
        Localizer.L(LC.AVATARS_POPUP_SQUAD_EMPTY_TITLE), Localizer.L(LC.AVATARS_POPUP_SQUAD_EMPTY_DESCRIPTION),
        [new PopupButtonUI.VM(Localizer.L(LC.POPUP_BUTTON_EDIT), EditSquad)], showCloseBtn: true));
}
