/*
 * Checks the boosts, durations, prices and limits of advertisements first, then each film scene by
 * scene. A broken rule adds a finding and the check goes on, so one run can report several
 * mistakes. The second Check method handles one actor of a scene, which is either a minion with an
 * animation or a picture.
 */
namespace Brindlefog;

/// <summary>Checks what advertisements bring, and the films themselves.</summary>
sealed class AdsCheck : ISectionCheck
{
    /// <summary>
    /// The only names that a scene may use as its background. Upper and lower case matter, so Hills
    /// is not accepted.
    /// </summary>
    static readonly string[] backgrounds = ["hills", "street", "bedroom", "rays"];

    public void Check(ConfigData config, Findings findings)
    {
        var ads = config.Ads;
        // The accelerate bonus is missing here, because its factor is a speed in fights and has a
        // stricter rule below.
        AdBonusConfig[] inPercent = [ads.HpBonus, ads.SpeedBonus, ads.AttackBonus, ads.SpecialBonus, ads.RewardBonus];
        findings.Require(inPercent.All(boost => boost.BonusFactor > 0), "ads", "bonusFactor must be above 0 for every boost");
        var speed = ads.AccelerateBonus.BonusFactor;
        // The lower limit itself is excluded and the upper one allowed. A fraction such as 2.5
        // fails even between them.
        findings.Require(speed is > Battle.MinSpeed and <= Battle.MaxSpeed && float.IsInteger(speed), "ads, accelerateBonus",
            $"bonusFactor must be a whole number above {Battle.MinSpeed} and at most {Battle.MaxSpeed}, because fights have no other speeds, but is {speed}");
        findings.Require(ads is { LongExtendDuration: > 0, ShortExtendDuration: > 0 } && ads.ShortExtendDuration < ads.LongExtendDuration, "ads",
            "shortExtendDuration must be above 0, and longExtendDuration above that");
        // An equal price fails, too: watching an advertisement must make it cheaper.
        findings.Require(ads.DiamondCostWithAd > 0 && ads.DiamondCostWithAd < ads.DiamondCost, "ads, diamondCostWithAd",
            $"must be above 0 and below diamondCost, but is {ads.DiamondCostWithAd}");
        findings.Require(ads.DiamondCostPreBattle is > 0 and <= int.MaxValue, "ads, diamondCostPreBattle",
            $"must be between 1 and {int.MaxValue}, but is {ads.DiamondCostPreBattle}");
        findings.Require(ads.ShowAdFreePopupInterval >= 1, "ads, showAdFreePopupInterval", $"must be at least 1, but is {ads.ShowAdFreePopupInterval}");
        findings.Require(ads is { FreeAdRefreshTime: > 0, PortalRefreshDuration: > 0 }, "ads", "freeAdRefreshTime and portalAdRefreshDuration must be above 0");
        findings.Require(ads.PortalFreeAdUses >= 1, "ads, portalFreeAdUses", $"must be at least 1, but is {ads.PortalFreeAdUses}");

        findings.Require(config.Films.Films.Count > 0, "films", "must not be empty");
        foreach (var film in config.Films.Films)
        {
            // The count is needed, because All is also true for a film without scenes.
            findings.Require(film.Scenes.Count > 0 && film.Scenes.All(scene => scene.Seconds > 0), $"films, {film.Name}",
                "must have at least one scene, and seconds above 0 in each");
            foreach (var scene in film.Scenes)
            {
                var entry = $"films, {scene.Text}";
                findings.Require(backgrounds.Contains(scene.Background), entry, $"set must be one of {string.Join(", ", backgrounds)}, but is '{scene.Background}'");
                foreach (var actor in scene.Cast)
                    Check(actor, entry, findings);
            }
        }
    }

    /// <summary>
    /// The minion decides which rules apply: if there is one, the picture is ignored, and if there
    /// is none, the animation is.
    /// </summary>
    static void Check(FilmActorConfig actor, string entry, Findings findings)
    {
        if (actor.Minion is not { } minion)
        {
            // An actor with neither minion nor picture fails here as well.
            findings.Require(actor.Picture is { } picture && Pictures.Exists(picture), entry, $"thing must be an existing picture, but is '{actor.Picture}'");
            return;
        }
        var figure = Figures.Find(minion, actor.Step);
        // Looks for the name of the figure that was found for this minion and step, not for the
        // minion's own name.
        findings.Require(Figures.Library.Has(figure.Name), entry, $"minion must have a figure in content/figures, but is '{minion}'");
        findings.Require(figure.Find(actor.Animation) is not null, entry, $"act must be an animation of {minion}, but is '{actor.Animation}'");
    }
}
