namespace Brindlefog;

/// <summary>Fights for which the player puts the squad in order, and then watches it.</summary>
public sealed class WatchedBattles(Battleground ground, IViews views, SoundManager sound, CurrencyUI.VM currencyBar) : IBattleStarter
{
    public Battle StartBattle(IBattleSettings settings, Func<Battle.Result, Action> finish)
    {
        var screen = new Battlefield.VM(settings, ground, views, finish) { Sound = sound, CurrencyBar = currencyBar };
        views.NavigateTo(screen);
        return screen.Battle;
    }
}
