namespace Brindlefog;

sealed class GuildsCheck : ISectionCheck
{
    public void Check(ConfigData config, Findings findings)
    {
        var guilds = config.Guilds;
        findings.Require(guilds.CreationCost is { IsEmpty: false } && guilds.EditCost is { IsEmpty: false }, "guilds", "has prices for creating and editing a guild");
        findings.Require(
            guilds.AutoAssignAdmin_OldAdmin_MinInactiveDays > guilds.AutoAssignAdmin_NewAdmin_MaxInactiveDays && guilds.AutoAssignAdmin_NewAdmin_MaxInactiveDays > 0,
            "guilds, autoAssignAdmin", "replaces an admin with a member who was here more recently");

        var levels = guilds.ProgressionConfig.Levels;
        findings.Require(levels.Count > 0 && levels[0].RequiredXP == 0, "guilds, levels", "begin with one that needs no experience");
        foreach (var (index, (before, level)) in levels.Zip(levels.Skip(1)).Index())
        {
            findings.Require(level.RequiredXP > before.RequiredXP && level.MaxMemberCount >= before.MaxMemberCount, $"guilds, level {index + 2}",
                "needs more experience than the level before, and has at least as many places");
        }

        foreach (var id in GuildImprovements.All)
            CheckImprovement(id, guilds.ProgressionConfig.Find(id), findings);

        CheckEmblems(guilds, findings);

        findings.Require(guilds.Boss is { MaxTickets: > 0, TicketIntervalSeconds: > 0 } && guilds.Boss.TicketIntervalSeconds % 3600 == 0, "guilds, bossConfig",
            "gives a ticket after a number of whole hours, because the screen can't show others");
        findings.Require(
            guilds.ChatConfig is { SpamObservationTimeSpanInSeconds: > 0, MaxAllowedMessagesInObservationTimeframe: > 0, SpamBlockDurationInSeconds: > 0 },
            "guilds, chatConfig", "has limits above 0, otherwise nobody could write");
    }

    static void CheckEmblems(GuildConfig guilds, Findings findings)
    {
        var collections = guilds.Emblems.EmblemCollections;
        findings.Require(
            collections.Find(collection => collection.Id == GuildEmblemSettings.DefaultEmblemCollectionId) is
            { Forms.Count: > 0, Patterns.Count: > 0, Icons.Count: > 0, ColorPalettes.Count: > 0 },
            "guilds, emblems", "has a collection 0 with at least one part of each kind");
        foreach (var improvement in new[] { GuildImprovements.Emblem1, GuildImprovements.Emblem2 })
        {
            var opened = guilds.ProgressionConfig.Find(improvement)?.Levels.ConvertAll(level => (int)level.EffectValue) ?? [];
            findings.Require(opened.TrueForAll(id => collections.Exists(collection => collection.Id == id)), $"guilds, {improvement}", "unlocks a collection that exists");
        }
        Check("forms", collection => collection.Forms, part => Array.TrueForAll(["", "_mask", "_border"], layer => IsDrawn("forms", part, layer)));
        Check("patterns", collection => collection.Patterns, part => IsDrawn("patterns", part));
        Check("icons", collection => collection.Icons, part => IsDrawn("icons", part));
        Check("colorPalettes", collection => collection.ColorPalettes, palette =>
            Array.TrueForAll([palette.MainColor, palette.SecondaryColor, palette.HighlightColor], color => SKColor.TryParse(color, out _)));

        static bool IsDrawn(string folder, GuildEmblemPart part, string layer = "") => Pictures.Exists($"emblem/{folder}/{part.Picture}{layer}");

        void Check<T>(string kind, Func<GuildEmblemCollection, List<T>> choose, Func<T, bool> canBeDrawn) where T : IWithId
        {
            var all = collections.SelectMany(choose).ToList();
            findings.Require(all.DistinctBy(part => part.Id).Count() == all.Count, $"guilds, emblems, {kind}", "has a different id for each part");
            foreach (var part in all)
                findings.Require(canBeDrawn(part), $"guilds, emblems, {kind}, {part.Id}", "has drawings and colours that exist");
        }
    }

    static void CheckImprovement(string id, GuildProgressionConfig.GuildImprovementConfig? improvement, Findings findings)
    {
        var entry = $"guilds, {id}";
        findings.Require(improvement is { Levels.Count: > 0 }, entry, "has a level that can be bought");
        if (improvement is not { Levels.Count: > 0 })
            return;
        findings.Require(improvement.ValidTimeInSeconds == GuildProgressionConfig.GuildImprovementConfig.ForEver, entry, "stays for ever, so its validTime is -1");
        findings.Require(improvement.Levels.TrueForAll(level => level.Cost > 0), entry, "has a price at each level");
        findings.Require(improvement.Levels.Select(level => level.EffectValue).ToList() is var effects && effects.Order().Distinct().SequenceEqual(effects), entry,
            "has a larger effect at each level, because it replaces the effect of the level before");
        findings.Require(id != GuildImprovements.QuestRewards || improvement.Levels[0].EffectValue >= 1, entry, "multiplies by 1 or more");
    }
}
