namespace Brindlefog;

/// <summary>Checks what advertisements bring, and the films themselves.</summary>
sealed class AdsCheck : ISectionCheck
{
    static readonly string[] sets = ["hills", "street", "bedroom", "rays"];

    public void Check(ConfigData config, Findings findings)
    {
        var ads = config.Ads;
        AdBonusConfig[] inPercent = [ads.HpBonus, ads.SpeedBonus, ads.AttackBonus, ads.SpecialBonus, ads.RewardBonus];
        findings.Require(inPercent.All(boost => boost.BonusFactor > 0), "ads", "has boosts above 0");
        findings.Require(ads.AccelerateBonus.BonusFactor is > Battle.MinSpeed and <= Battle.MaxSpeed && float.IsInteger(ads.AccelerateBonus.BonusFactor),
            "ads, accelerateBonus", "is a whole number that fights allow as their speed");
        findings.Require(ads is { LongExtendDuration: > 0, ShortExtendDuration: > 0 } && ads.ShortExtendDuration < ads.LongExtendDuration,
            "ads, longExtendDuration", "is longer than the short one");
        findings.Require(ads.DiamondCostWithAd > 0 && ads.DiamondCostWithAd < ads.DiamondCost, "ads, diamondCostWithAd", "is above 0 and below diamondCost");
        findings.Require(ads.DiamondCostPreBattle is > 0 and <= int.MaxValue, "ads, diamondCostPreBattle", "is above 0");
        findings.Require(ads.ShowAdFreePopupInterval >= 1, "ads, showAdFreePopupInterval", "is at least 1");
        findings.Require(ads is { FreeAdRefreshTime: > 0, PortalRefreshDuration: > 0 }, "ads", "has a freeAdRefreshTime and a portalAdRefreshDuration above 0");
        findings.Require(ads.PortalFreeAdUses >= 1, "ads, portalFreeAdUses", "is at least 1");

        findings.Require(config.Films.Films.Count > 0, "films", "has at least one");
        foreach (var film in config.Films.Films)
        {
            findings.Require(film.Scenes.Count > 0 && film.Scenes.All(scene => scene.Seconds > 0), $"films, {film.Name}", "has scenes, each longer than 0 seconds");
            foreach (var scene in film.Scenes)
            {
                var entry = $"films, {scene.Text}";
                findings.Require(sets.Contains(scene.Set), entry, $"has one of the sets {string.Join(", ", sets)}");
                foreach (var actor in scene.Cast)
                    Check(actor, entry, findings);
            }
        }
    }

    static void Check(FilmActorConfig actor, string entry, Findings findings)
    {
        if (actor.Minion is not { } minion)
        {
            findings.Require(actor.Thing is { } thing && Pictures.Exists(thing), entry, $"has a drawing named {actor.Thing}");
            return;
        }
        var figure = Figures.Find(minion, actor.Step);
        findings.Require(Figures.Library.Has(figure.Name), entry, $"has minions that exist, not {minion}");
        findings.Require(figure.Find(actor.Act) is not null, entry, $"has an animation of {minion} that exists, not {actor.Act}");
    }
}
