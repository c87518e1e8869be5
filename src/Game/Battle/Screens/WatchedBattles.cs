namespace Brindlefog;

/// <summary>Fights for which the player puts the squad in order, and then watches it.</summary>
public sealed class WatchedBattles(Battleground ground, IViews views, SoundManager sound, CurrencyUI.VM currencyBar) : IBattleStarter
{
    /// <summary>The running boosts, which move into a corner.</summary>
    public AdsInfoUI.VM? Boosts { get; init; }

    /// <summary>With one of the boosts fights go faster, and the player may choose how fast.</summary>
    public Ads? Ads { get; init; }

    public Tutorial? Tutorial { get; init; }

    public Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish)
    {
        var screen = new Battlefield.VM(settings, ground, views, finish)
        {
            Sound = sound, CurrencyBar = currencyBar, Boosts = Boosts, Tutorial = Tutorial, CanChangeSpeed = Ads is { AccelerateBonus.IsActive: true },
        };
        if (Ads is not null)
            screen.Battle.Speed = (int)Ads.AccelerateBonus.ActiveBonusFactor;
        views.NavigateTo(screen);
        return screen.Battle;
    }
}
