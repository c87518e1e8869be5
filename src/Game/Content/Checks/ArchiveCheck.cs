/*
 * Checks the collections of the archive in two passes: first that no id is shared between them,
 * then the minions and the reward of each one.
 */
namespace Brindlefog;

sealed class ArchiveCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var families = config.Archive.Collections;
        // Grouping gives one finding for each shared id, however many collections use it.
        foreach (var same in families.GroupBy(family => family.ID))
        {
            findings.Require(same.Count() == 1, $"archive, id {same.Key}",
                "must belong to only one collection, because saves use it to remember which rewards were paid");
        }

        // An id that no minion has is missing from this set, too, so the last rule below also
        // reports misspelt ids.
        var winnable = config.Avatars.Avatars.Where(avatar => avatar.InGameReceivable).Select(avatar => avatar.ID).ToHashSet();
        foreach (var family in families)
        {
            var entry = $"archive, {family.Name} ({family.ID})";
            findings.Require(family.Ids.Count > 0, entry, "ids must not be empty");
            findings.Require(family.Ids.Distinct().Count() == family.Ids.Count, entry, "ids must not contain a minion twice");
            findings.Require(family.Reward.TotalAmount > 0, entry, "reward must be above 0");
            foreach (var id in family.Ids.Where(id => !winnable.Contains(id)))
                findings.Add(entry, $"ids must only contain minions that can be won, but contain {id}");
        }
    }
}
