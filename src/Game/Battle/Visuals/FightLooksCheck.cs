/*
 * Compares the settings for the look of a fight with the enums, pictures, particle shapes and
 * animations they refer to, and adds a finding for each mismatch. Check first compares names in
 * both directions through CheckNames, then the sparks and pictures of single entries, then the
 * skills with each other. The last loop takes the minions from the config, because drops and poses
 * depend on their figures.
 */
namespace Brindlefog;

/// <summary>Checks that everything in a fight has its own look. The game shows a plain one otherwise.</summary>
sealed class FightLooksCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        CheckNames<ActionType>(SkillLook.All.Keys, "skills", findings);
        CheckNames<EffectType>(EffectLook.All.Keys, "marks", findings);
        // None is an enum name without an entry of its own, so it is appended here; otherwise
        // CheckNames would report it as missing.
        CheckNames<ProjectileType>(ProjectileLook.All.Keys.Append(nameof(ProjectileType.None)), "missiles", findings);
        foreach (var (kind, look) in SkillLook.All)
            foreach (var spark in look.CastSparks.Concat(look.HitSparks))
                CheckSpark(spark, $"battle/skills, {kind}", findings);
        foreach (var (type, look) in EffectLook.All)
            CheckSpark(look.Spark, $"battle/marks, {type}", findings);
        foreach (var (type, look) in ProjectileLook.All)
        {
            var entry = $"battle/missiles, {type}";
            CheckSpark(look.Spark, entry, findings);
            findings.Require(Pictures.Exists(ProjectileLook.PictureOf(type)), entry, $"must have the picture {ProjectileLook.PictureOf(type)} in content/art");
        }
        foreach (var picture in EffectLook.PictureNames.Where(picture => !Pictures.Exists(picture)))
            findings.Add("battle/marks", $"must have the picture {picture} in content/art");
        foreach (var (figure, drop) in Debris.Sparks)
            findings.Require(ParticleLibrary.Shared.HasShape(drop.Shape), $"battle/drops, {figure}", $"must have the shape {drop.Shape} in content/particles");
        // Only the combination must be unique: two skills may share a pose if their cast or hit
        // differs. Sounds aren't compared.
        foreach (var alike in SkillLook.All.GroupBy(look => (look.Value.Pose, look.Value.Cast, look.Value.Hit)).Where(group => group.Count() > 1))
            findings.Add($"battle/skills, {string.Join(" and ", alike.Select(look => look.Key))}", "must not look the same");

        foreach (var minion in config.Avatars.Avatars.DistinctBy(minion => minion.Name))
        {
            var figure = Figures.Find(minion.Name);
            findings.Require(Debris.Sparks.ContainsKey(figure.Name), $"battle/drops, {figure.Name}", "must exist, and name what falls off the minion");
            // Distinct reports a pose once for each minion, however many skills use it. In the
            // fight, StartAction falls back to "attack" for such a pose.
            foreach (var pose in SkillLook.All.Values.Select(look => look.Pose).Distinct().Where(pose => figure.Find(pose) is null))
                findings.Add($"battle/skills, {pose}", $"must be an animation of {minion.Name}");
        }
    }

    static void CheckNames<T>(IEnumerable<string> listed, string file, Findings findings) where T : struct, Enum
    {
        var known = Enum.GetNames<T>();
        // Except compares case-sensitively, so an entry "stun" for Stun gives two findings: Stun
        // is missing, and "stun" is unknown.
        foreach (var name in known.Except(listed))
            findings.Add($"battle/{file}, {name}", "must not be missing");
        foreach (var name in listed.Except(known))
            findings.Add($"battle/{file}, {name}", $"must be a name of {typeof(T).Name}, so check its spelling");
    }

    static void CheckSpark(Spark? spark, string entry, Findings findings)
    {
        // An entry without a spark passes, as sparks are optional here.
        if (spark?.FindError() is { } error)
            findings.Add(entry, error);
    }
}
