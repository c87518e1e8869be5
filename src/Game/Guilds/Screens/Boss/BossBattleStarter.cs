namespace Brindlefog;

/// <summary>Starts fights with the guild's boss and reports their results.</summary>
public sealed class BossBattleStarter(Features features, IBattleStarter battles, IViews views) : ViewModel
{
    readonly BossGenerator generator = new(features.Config.Bosses, features.AvatarGenerator, features.SquadGenerator);

    /// <summary>Null before the first fight.</summary>
    public BossBattleResultUI.VM? CurrentResult { get; private set; }

    /// <summary>The caller has already paid the ticket.</summary>
    public void StartBattle(BossFight fight)
    {
        if (generator.Config.Find(fight.BossId) is not { } boss)
            return;
        battles.StartBattle(
            new BattleSettings(
                features.Avatars.RaidSquad,
                generator.GenerateSquad(boss, fight.FightNr),
                features.Traps,
                (Backgrounds)boss.Background,
                generator.Config.FightDuration)
            {
                Type = BattleType.Boss, Ticket = features.Guilds.BossTicket,
            },
            Finish);
    }

    protected override void onDispose() => CurrentResult?.Dispose();

    /// <summary>The view model reports the kills when it is created, so they count even if the game is closed now.</summary>
    Action Finish(Battle.Result result)
    {
        CurrentResult?.Dispose();
        CurrentResult = new(result, features.Ads, features.Currencies, features.Guilds, views, GoBack);
        return () => views.NavigateTo(CurrentResult);
    }

    /// <summary>Skips the battlefield and returns to the screen where the fight was started.</summary>
    void GoBack() => views.NavigateBack(typeof(GuildsUI.VM));
}
