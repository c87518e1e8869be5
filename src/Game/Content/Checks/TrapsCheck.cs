/*
 * Makes sure that each trap has a place on the shelf and works as an attack on enemies. Rules for
 * the whole list come first, then each trap's attack goes through SkillsCheck.CheckNumbers and
 * some further rules for traps.
 */
namespace Brindlefog;

sealed class TrapsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var traps = config.Traps.Traps;
        findings.Require(traps.Count is > 0 and <= TrapShelfView.NicheCount, "traps",
            $"must have 1 to {TrapShelfView.NicheCount} entries, because the shelf has no space for more, but has {traps.Count}");
        // The order counts, too: with three traps, 0, 1, 2 passes, but 0, 2, 1 fails.
        findings.Require(traps.Select(trap => trap.Id).SequenceEqual(Enumerable.Range(0, traps.Count)), "traps",
            "must have the ids 0, 1 and so on, because they are the places on the shelf");
        // Some traps may have 0. An empty list fails here as well, because Any finds nothing in
        // it.
        findings.Require(traps.All(trap => trap.Probability >= 0) && traps.Any(trap => trap.Probability > 0), "traps",
            "probability must never be below 0, and at least once above 0");
        foreach (var trap in traps)
        {
            var entry = $"traps, {trap.Id}";
            var attack = trap.Attack;
            SkillsCheck.CheckNumbers(attack, entry, findings);
            findings.Require(!AvatarActionTypeUtil.IsTargetingAllies(attack.EffectType), entry,
                $"effect must be a skill against enemies, but is {(int)attack.EffectType} ({attack.EffectType})");
            findings.Require(!((IAction)attack).IsSummon, entry, $"summonId must be -1, because traps summon no minions, but is {attack.SummonId}");
            findings.Require(attack.Value != 0, entry, "value must not be 0");
        }
    }
}
