namespace Brindlefog;

sealed class TrapsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var traps = config.Traps.Traps;
        findings.Require(traps.Count is > 0 and <= TrapShelfView.NicheCount, "traps", $"has 1 to {TrapShelfView.NicheCount} kinds, as many as the cupboard has room for");
        findings.Require(traps.Select(trap => trap.Id).SequenceEqual(Enumerable.Range(0, traps.Count)), "traps",
            "has the ids 0, 1, 2 and so on, which are the places on the shelf");
        findings.Require(traps.All(trap => trap.Probability >= 0) && traps.Any(trap => trap.Probability > 0), "traps",
            "has no probability below 0, and one above");
        foreach (var trap in traps)
        {
            var entry = $"traps, {trap.Id}";
            var attack = trap.Attack;
            SkillsCheck.CheckNumbers(attack, entry, findings);
            findings.Require(!AvatarActionTypeUtil.IsTargetingAllies(attack.EffectType) && !((IAction)attack).IsSummon, entry,
                "is meant for enemies, and summons nobody, so its summonId is -1");
            findings.Require(attack.Value != 0, entry, "has a value");
        }
    }
}
