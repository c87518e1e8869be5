namespace Brindlefog;

sealed class ArchiveCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var families = config.Archive.Collections;
        foreach (var same in families.GroupBy(family => family.ID))
            findings.Require(same.Count() == 1, $"archive, id {same.Key}", "belongs to one collection only, because saves use it to remember which rewards were paid");

        var winnable = config.Avatars.Avatars.Where(avatar => avatar.InGameReceivable).Select(avatar => avatar.ID).ToHashSet();
        foreach (var family in families)
        {
            var entry = $"archive, {family.Name} ({family.ID})";
            findings.Require(family.Ids.Count > 0, entry, "has members");
            findings.Require(family.Ids.Distinct().Count() == family.Ids.Count, entry, "lists no minion twice");
            findings.Require(family.Reward.TotalAmount > 0, entry, "has a reward");
            foreach (var id in family.Ids.Where(id => !winnable.Contains(id)))
                findings.Require(false, entry, $"has members who can be won, and {id} can't");
        }
    }
}
