namespace Brindlefog;

/// <summary>Fights that the player prepares and then watches.</summary>
public sealed class InteractiveBattleStarter(Battleground ground, IViews views, SoundManager sound, CurrencyUI.VM currencyBar) : IBattleStarter
{
    /// <summary>The active boosts, which stay visible during the fight.</summary>
    public AdsInfoUI.VM? Boosts { get; init; }

    /// <summary>Provides the boost for faster fights. While it is active, the player can change the speed.</summary>
    public Ads? Ads { get; init; }

    public Tutorial? Tutorial { get; init; }

    public Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish)
    {
        var screen = new Battlefield.VM(settings, ground, views, finish)
        {
            Sound = sound, CurrencyBar = currencyBar, Boosts = Boosts, Tutorial = Tutorial, CanChangeSpeed = Ads is { AccelerateBonus.IsActive: true },
        };
        // The screen only shows whole speeds.
        if (Ads is not null)
            screen.Battle.Speed = (int)Ads.AccelerateBonus.ActiveBonusFactor;
        views.NavigateTo(screen);
        return screen.Battle;
    }
}
