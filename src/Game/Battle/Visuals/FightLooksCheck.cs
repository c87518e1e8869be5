namespace Brindlefog;

/// <summary>Checks that everything in a fight has its own look. The game shows a plain one otherwise.</summary>
sealed class FightLooksCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        CheckNames<ActionType>(SkillLook.All.Keys, "skills", findings);
        CheckNames<EffectType>(MarkLook.All.Keys, "marks", findings);
        CheckNames<ProjectileType>(MissileLook.All.Keys.Append(nameof(ProjectileType.None)), "missiles", findings);
        foreach (var (kind, look) in SkillLook.All)
            CheckSparks(look.CastSparks.Concat(look.HitSparks), $"battle/skills, {kind}", findings);
        foreach (var (type, look) in MarkLook.All)
            CheckSparks([.. look.Spark is { } aura ? [aura] : Array.Empty<Spark>()], $"battle/marks, {type}", findings);
        foreach (var (type, look) in MissileLook.All)
        {
            var entry = $"battle/missiles, {type}";
            CheckSparks([.. look.Spark is { } trail ? [trail] : Array.Empty<Spark>()], entry, findings);
            findings.Demand(Pictures.Exists(MissileLook.PictureOf(type)), entry, $"has the picture {MissileLook.PictureOf(type)}");
        }
        foreach (var picture in MarkLook.Pictures.Where(picture => !Pictures.Exists(picture)))
            findings.Demand(false, "battle/marks", $"has the picture {picture}");
        foreach (var (figure, drop) in Drops.Sparks)
            findings.Demand(ParticleLibrary.Shared.HasShape(drop.Shape), $"battle/drops, {figure}", $"has the picture {drop.Shape}");
        foreach (var alike in SkillLook.All.GroupBy(look => (look.Value.Pose, look.Value.Cast, look.Value.Hit)).Where(group => group.Count() > 1))
            findings.Demand(false, $"battle/skills, {string.Join(" and ", alike.Select(look => look.Key))}", "can be told apart");

        foreach (var minion in config.Avatars.Avatars.DistinctBy(minion => minion.Name))
        {
            var figure = Figures.Find(minion.Name);
            findings.Demand(Drops.Sparks.ContainsKey(figure.Name), $"battle/drops, {figure.Name}", "says what falls off it");
            foreach (var pose in SkillLook.All.Values.Select(look => look.Pose).Distinct().Where(pose => figure.Find(pose) is null))
                findings.Demand(false, $"battle/skills, {pose}", $"is an animation that {minion.Name} knows");
        }
    }

    static void CheckNames<T>(IEnumerable<string> listed, string file, Findings findings) where T : struct, Enum
    {
        var known = Enum.GetNames<T>();
        foreach (var name in known.Except(listed))
            findings.Demand(false, $"battle/{file}, {name}", "is missing");
        foreach (var name in listed.Except(known))
            findings.Demand(false, $"battle/{file}, {name}", "is a name that the game knows");
    }

    static void CheckSparks(IEnumerable<Spark> sparks, string entry, Findings findings)
    {
        foreach (var spark in sparks)
            findings.Demand(spark.Fault() is null, entry, spark.Fault() ?? "");
    }
}
