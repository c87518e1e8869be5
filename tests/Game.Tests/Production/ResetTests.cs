/*
 * Checks what a reset takes from the player and what it pays, on a complete game built anew for
 * each test. The tests raise upgrades and raid stages, read the souls and gold bonus that Reset
 * announces, call Perform and compare the state afterwards. The broadest check runs the save
 * through Flatten before and after, so that a change beyond the expected paths and the counters is
 * noticed. The last test goes through the view model of the reset screen and its confirmation
 * popup instead.
 */
using System.Text.Json.Nodes;

namespace Brindlefog.Tests;

public class ResetTests
{
    /// <summary>Counters that may change with any action.</summary>
    static readonly string[] counters = ["publicGame.stats.", "achievements.", "dailyQuests.", "weeklyQuests.", "guild.work."];

    readonly TestGame game = new();

    Reset Reset => game.Features.Reset;

    Raid Road => game.Features.Raids.MainRaid;

    [Fact]
    public void A_reset_removes_only_stages_and_upgrades_and_pays_the_announced_souls()
    {
        var tonka = game.Gain(18, 300);
        tonka.Evolve(1);
        tonka.UpgradeHealth(12);
        tonka.UpgradeAttack(5);
        game.Gain(3, 30).UpgradeSpeed(4);
        game.Avatars.AddToActiveSquad(tonka);
        Road.SkipTo(40);
        // The 21 levels are 12 health, 5 attack and 4 speed upgrades across two minions; 40 stages
        // at 2 percent each give 80.
        Assert.Equal((21, 40, 80f, 0f), (Reset.ResetAvatarLevels, Reset.ResetRaidLevels, Reset.ExpectedGoldBoost, Reset.GoldBoost));
        var announcedSouls = Reset.SoulsForReset;
        // Two upgrade levels are worth one soul, rounded down, and a stage is worth five: 21 / 2 =
        // 10 and 40 * 5 = 200.
        Assert.Equal(10 + 200, announcedSouls);

        // Flatten copies the values into strings, so the reset can't alter this snapshot.
        var (before, saves) = (Flatten(game.Save), game.SaveCount);
        Reset.Perform();
        var after = Flatten(game.Save);

        Assert.Equal(int.Parse(before["currency.souls"]) + announcedSouls, int.Parse(after["currency.souls"]));
        Assert.Equal(
            [
                "avatars.avatars.0.attackUpgradeLevel", "avatars.avatars.0.healthUpgradeLevel", "avatars.avatars.1.speedUpgradeLevel",
                "currency.souls", "raids.raids.0.stg", "reset.lastResetStage", "reset.maxResetStage", "reset.resetCounter",
            ],
            before.Keys.Union(after.Keys)
                .Where(path => before.GetValueOrDefault(path) != after.GetValueOrDefault(path))
                .Where(path => !counters.Any(counter => path.StartsWith(counter, StringComparison.Ordinal)))
                .Order(StringComparer.Ordinal));
        Assert.Equal((0, 0f, 80f, 1, saves + 1), (Reset.SoulsForReset, Reset.ExpectedGoldBoost, Reset.GoldBoost, Reset.BuildingStage, game.SaveCount));
        Assert.Equal(180, game.Rewards.ApplyGoldBoost(100));
    }

    [Fact]
    public void A_reset_below_the_highest_stage_keeps_the_gold_bonus()
    {
        Road.SkipTo(40);
        Reset.Perform();
        // Stage 7 alone would give 14 percent, so a bonus taken from the last stage instead of the
        // highest would show up below.
        Road.SkipTo(7);
        Reset.Perform();
        var later = game.Restart().Features;
        Assert.Equal((40, 7, 2, 80f), (later.Reset.MaxResetStage, later.Reset.LastResetStage, later.Reset.TotalResets, later.Reset.GoldBoost));
        Assert.Equal(1.8f, later.CurrencyBoni.TotalBonus(Currency.Gold), .0001f);
    }

    /// <summary>Minions that are gained later count too.</summary>
    [Fact]
    public void The_souls_offered_for_a_reset_grow_with_every_upgrade_and_stage()
    {
        var offers = new List<int>();
        Reset.PropertyChanged += (_, change) =>
        {
            if (change.PropertyName == nameof(Reset.SoulsForReset))
                offers.Add(Reset.SoulsForReset);
        };
        // Two upgrades give 1 soul, six give 3, and the first stage adds 5 to make 8. Gaining a
        // minion must not report a change by itself, or the list would be longer.
        game.Gain(18, 30).UpgradeHealth(2);
        game.Gain(3, 30).UpgradeSpecial(4);
        Road.SkipTo(1);
        Assert.Equal([1, 3, 8], offers);
    }

    [Fact]
    public void The_reset_screen_shows_the_old_and_the_new_bonus_and_closes_after_the_reset()
    {
        Road.SkipTo(8);
        Reset.Perform();
        var screen = new ResetUI.VM(Reset, game.Views);
        Assert.Equal(
            ("16%", "16%", "<color=#FFF>+0</color>", false, false),
            (screen.OldGoldBoostText, screen.NewGoldBoostText, screen.SoulsForRaidLevelsText, screen.IsNewRecord, screen.IsResetButtonEnabled));
        // No stage has been gained since the last reset, so this call must leave the count at 1.
        screen.PerformReset();
        Assert.Equal(1, Reset.TotalResets);

        // Three stages are worth only 6 percent, so the owned 16 stay, but they still pay 3 * 5 =
        // 15 souls. Nine stages beat the record with 18 percent.
        Road.SkipTo(3);
        Assert.Equal(
            ("16%", "16%", "+15", false, true),
            (screen.OldGoldBoostText, screen.NewGoldBoostText, screen.SoulsForRaidLevelsText, screen.IsNewRecord, screen.IsResetButtonEnabled));
        Road.SkipTo(9);
        Assert.Equal(("18%", true), (screen.NewGoldBoostText, screen.IsNewRecord));
        game.Views.NavigateTo(screen);
        screen.StartOver();
        // A reset can't be undone, so it needs a confirmation.
        Assert.Equal(1, Reset.TotalResets);
        ((PopupUI.VM)game.Views.GetTop()!).ButtonViewModels[^1].Click(null!);
        Assert.False(game.Views.IsOnStack(screen));
        Assert.Equal(2, Reset.TotalResets);
    }

    /// <summary>
    /// Maps each leaf of the serialised save to a dotted path such as raids.raids.0.stg. A JSON
    /// null becomes an empty string while a missing path is looked up as null, so a field that
    /// appears or vanishes counts as changed. Empty objects and lists leave no entry.
    /// </summary>
    static Dictionary<string, string> Flatten(SaveData save)
    {
        var values = new Dictionary<string, string>();
        Walk(JsonNode.Parse(JsonSerializer.Default.Serialize(save)), "");
        return values;

        void Walk(JsonNode? node, string path)
        {
            if (node is JsonObject entries)
                foreach (var (name, value) in entries)
                    Walk(value, path.Length == 0 ? name : $"{path}.{name}");
            else if (node is JsonArray list)
                foreach (var (index, value) in list.Index())
                    Walk(value, $"{path}.{index}");
            else
                values[path] = $"{node}";
        }
    }
}
