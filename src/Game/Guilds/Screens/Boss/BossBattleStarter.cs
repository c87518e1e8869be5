namespace Brindlefog;

/// <summary>Has the player's squad fight the boss of the guild, and tells the guild what came of it.</summary>
public sealed class BossBattleStarter(Features features, IBattleStarter battles, IViews views) : ViewModel
{
    readonly BossGenerator generator = new(features.Config.Bosses, features.AvatarGenerator, features.SquadGenerator);

    /// <summary>Of the last fight.</summary>
    public BossBattleResultUI.VM? CurrentResult { get; private set; }

    /// <summary>A ticket is paid already.</summary>
    public void StartBattle(BossFight fight)
    {
        if (generator.Config.Find(fight.BossId) is not { } boss)
            return;
        battles.StartBattle(
            new BattleSettings(
                features.Avatars.RaidSquad, generator.GenerateSquad(boss, fight.FightNr), features.Traps, (Backgrounds)boss.Background, generator.Config.FightDuration)
            {
                Type = BattleType.Boss, Ticket = features.Guilds.BossTicket,
            },
            Finish);
    }

    protected override void onDispose() => CurrentResult?.Dispose();

    /// <summary>The kills are reported at once. Who closes the game now has won them all the same.</summary>
    Action Finish(Battle.Result result)
    {
        CurrentResult?.Dispose();
        CurrentResult = new(result, features.Ads, features.Currencies, features.Guilds, views, GoBack);
        return () => views.NavigateTo(CurrentResult);
    }

    /// <summary>Past the field, to where the fight was started.</summary>
    void GoBack() => views.NavigateBack(typeof(GuildsUI.VM));
}
