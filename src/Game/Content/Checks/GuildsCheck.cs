/*
 * Checks the guild settings apart from the quests: costs, the change of admins, levels,
 * improvements, emblems, the boss and the chat. Check tests the simple values itself and passes
 * each known improvement to CheckImprovement and the emblem collections to CheckEmblems. These two
 * share a rule: the effect of an emblem improvement is the id of a collection, so changing ids in
 * one place affects the other.
 */
namespace Brindlefog;

sealed class GuildsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var guilds = config.Guilds;
        findings.Require(guilds.CreationCost is { IsEmpty: false } && guilds.EditCost is { IsEmpty: false }, "guilds",
            "creationCost and editCost must not be empty");
        // The two limits must not meet, so that no number of inactive days lies within both. With
        // 7 for the new admin, the old one needs at least 8.
        findings.Require(
            guilds.AutoAssignAdmin_OldAdmin_MinInactiveDays > guilds.AutoAssignAdmin_NewAdmin_MaxInactiveDays
                && guilds.AutoAssignAdmin_NewAdmin_MaxInactiveDays > 0,
            "guilds", "autoAssignAdmin_NewAdmin_MaxInactiveDays must be above 0, and autoAssignAdmin_OldAdmin_MinInactiveDays above that");

        var levels = guilds.ProgressionConfig.Levels;
        findings.Require(levels.Count > 0 && levels[0].RequiredXP == 0, "guilds, levels", "must not be empty, and x must be 0 in the first entry");
        // The first pair has index 0 and compares levels 1 and 2, so index + 2 names the later
        // level, which is the one to correct. The zip is empty for fewer than two levels.
        foreach (var (index, (previous, level)) in levels.Zip(levels.Skip(1)).Index())
        {
            findings.Require(level.RequiredXP > previous.RequiredXP && level.MaxMemberCount >= previous.MaxMemberCount, $"guilds, level {index + 2}",
                "x must be higher than at the level before, and m must not be lower");
        }

        // Goes through the ids that the code knows, not those in the configuration, so that a
        // missing improvement is noticed. Find then gives null, which CheckImprovement reports.
        foreach (var id in GuildImprovements.All)
            CheckImprovement(id, guilds.ProgressionConfig.Find(id), findings);

        CheckEmblems(guilds, findings);

        // 7200 seconds pass as 2 hours, but 5400 fail, because they are one and a half.
        findings.Require(guilds.Boss is { MaxTickets: > 0, TicketIntervalSeconds: > 0 } && guilds.Boss.TicketIntervalSeconds % 3600 == 0, "guilds, bossConfig",
            "max and tis, the ticket interval, must be above 0, and tis a multiple of 3600 seconds, because the screen only shows whole hours");
        findings.Require(
            guilds.ChatConfig is { SpamObservationTimeSpanInSeconds: > 0, MaxAllowedMessagesInObservationTimeframe: > 0, SpamBlockDurationInSeconds: > 0 },
            "guilds, chatConfig", "must have only values above 0, because nobody could write otherwise");
    }

    static void CheckEmblems(GuildConfig guilds, Findings findings)
    {
        var collections = guilds.Emblems.EmblemCollections;
        findings.Require(
            collections.Find(collection => collection.Id == GuildEmblemSettings.DefaultEmblemCollectionId) is
            { Forms.Count: > 0, Patterns.Count: > 0, Icons.Count: > 0, ColorPalettes.Count: > 0 },
            "guilds, emblemCollections", "must have a collection with the id 0, with at least one entry in each of forms, patterns, icons and colorPalettes");
        foreach (var improvement in new[] { GuildImprovements.Emblem1, GuildImprovements.Emblem2 })
        {
            // A missing improvement gives an empty list, which passes here because
            // CheckImprovement already reports it.
            var unlocked = guilds.ProgressionConfig.Find(improvement)?.Levels.ConvertAll(level => (int)level.EffectValue) ?? [];
            findings.Require(unlocked.TrueForAll(id => collections.Exists(collection => collection.Id == id)), $"guilds, {improvement}",
                $"effectValue must be the id of one of emblemCollections, but is {string.Join(" and ", unlocked)}");
        }
        // A form consists of three pictures. For one named "shield", shield, shield_mask and
        // shield_border must all exist.
        Check("forms", collection => collection.Forms, part => Array.TrueForAll(["", "_mask", "_border"], layer => IsDrawn("forms", part, layer)),
            "picture must exist in content/art/emblem/forms, also with _mask and _border");
        Check("patterns", collection => collection.Patterns, part => IsDrawn("patterns", part), "picture must exist in content/art/emblem/patterns");
        Check("icons", collection => collection.Icons, part => IsDrawn("icons", part), "picture must exist in content/art/emblem/icons");
        Check("colorPalettes", collection => collection.ColorPalettes,
            palette => Array.TrueForAll([palette.MainColor, palette.SecondaryColor, palette.HighlightColor], color => SKColor.TryParse(color, out _)),
            "main, secondary and highlight must be colours such as #8a5c2e");

        static bool IsDrawn(string folder, GuildEmblemPart part, string layer = "") => Pictures.Exists($"emblem/{folder}/{part.Picture}{layer}");

        // Applies the same two rules to one kind of emblem part, taken from all collections at
        // once. Ids must be unique within a kind even across collections, but a form and an icon
        // may share one.
        void Check<T>(string kind, Func<GuildEmblemCollection, List<T>> choose, Func<T, bool> canBeDrawn, string requirement) where T : IWithId
        {
            var all = collections.SelectMany(choose).ToList();
            findings.Require(all.DistinctBy(part => part.Id).Count() == all.Count, $"guilds, {kind}",
                "must have a different id for each entry of all collections");
            foreach (var part in all)
                findings.Require(canBeDrawn(part), $"guilds, {kind}, {part.Id}", requirement);
        }
    }

    static void CheckImprovement(string id, GuildProgressionConfig.GuildImprovementConfig? improvement, Findings findings)
    {
        const int forEver = GuildProgressionConfig.GuildImprovementConfig.ForEver;
        var entry = $"guilds, {id}";
        findings.Require(improvement is { Levels.Count: > 0 }, entry, "must be in improvements, with at least one level");
        // The rules below need at least one level, because effects[0] is read for each
        // improvement, even if only for the text of the message.
        if (improvement is not { Levels.Count: > 0 })
            return;
        findings.Require(improvement.ValidTimeInSeconds == forEver, entry,
            $"validTime must be {forEver}, because improvements don't expire, but is {improvement.ValidTimeInSeconds}");
        findings.Require(improvement.Levels.TrueForAll(level => level.Cost > 0), entry, "cost must be above 0 at each level");
        var effects = improvement.Levels.ConvertAll(level => level.EffectValue);
        // Sorting and removing repeats changes nothing only if the values already rise strictly:
        // 1, 2, 2 becomes 1, 2, and 2, 1 becomes 1, 2, so both fail.
        findings.Require(effects.Order().Distinct().SequenceEqual(effects), entry,
            "effectValue must grow with each level, because it replaces the effect of the level before");
        // Testing the first level is enough, because the rule above makes the later ones higher.
        findings.Require(id != GuildImprovements.QuestRewards || effects[0] >= 1, entry,
            $"effectValue must be at least 1, because it multiplies the rewards, but is {effects[0]}");
    }
}
