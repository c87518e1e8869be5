namespace Gallery;

/// <summary>The archive of a player who has met about half of all minions. One family is complete.</summary>
sealed class Archive() : Entry("Screens")
{
    public override double ScreenshotDelay => 2;

    public override Node Create() => Show(MeetHalf);

    /// <param name="meetMinions">Gives the player the minions that the archive shows.</param>
    /// <param name="save">Null for the sample player.</param>
    public static Node Show(Action<Features> meetMinions, SaveData? save = null)
    {
        var (shell, archive) = Open(meetMinions, save);
        return shell.Show(shell.Home(), archive);
    }

    public static (SampleShell Shell, ArchiveUI.VM Archive) Open(Action<Features> meetMinions, SaveData? save = null)
    {
        var shell = new SampleShell(save: save);
        meetMinions(shell.Features);
        return (shell, new(shell.Features.Archive, shell.Features.AvatarGenerator, shell.Views));
    }

    public static void MeetHalf(Features features)
    {
        foreach (var minion in features.AvatarGenerator.ReceivableConfigs.Where(config => config.EvolutionLevel == 0))
        {
            // The common greenskins are the complete family.
            var isInCompleteFamily = minion is { Faction: AvatarFaction.Greenskins, Rarity: Rarity.Common };
            if (isInCompleteFamily || minion.ShardId % 5 != 2)
                Meet(features, minion.ShardId, isInCompleteFamily ? 2 : minion.ShardId % 3);
        }
    }

    /// <summary>Gives the player a minion, and evolves it to this step.</summary>
    public static void Meet(Features features, int shardId, int step)
    {
        features.Avatars.GainSpecificShard(shardId, 100);
        var avatar = features.Avatars.AllAvatars.First(avatar => avatar.ShardId == shardId);
        if (avatar.EvolutionLevel < step)
            avatar.Evolve(step - avatar.EvolutionLevel);
    }
}

sealed class ArchiveOfABeginner() : Entry("Screens")
{
    public override Node Create() => Archive.Show(features => features.GiveStartingItems(), new());
}

/// <summary>The archive of a player who has every minion, and has taken some of the rewards.</summary>
sealed class ArchiveOfEverybody() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, archive) = Archive.Open(MeetAll);
        archive.ShowCollection();
        return shell.Show(shell.Home(), archive);
    }

    static void MeetAll(Features features)
    {
        foreach (var shardId in features.AvatarGenerator.ReceivableShards.ToArray())
            Archive.Meet(features, shardId, 2);
        foreach (var family in features.Archive.Collections.Take(13))
            family.Claim();
    }
}

/// <summary>Families in the archive, the most complete ones first.</summary>
sealed class ArchiveFamilies() : Entry("Screens")
{
    public override Node Create()
    {
        var (shell, archive) = Archive.Open(Archive.MeetHalf);
        archive.ShowCollection();
        return shell.Show(shell.Home(), archive);
    }
}

/// <summary>The page of a minion that the player has met.</summary>
sealed class ArchivePage() : Entry("Screens")
{
    public override Node Create() => Show(config => config is { Name: "Nibknuckle", EvolutionLevel: 1 });

    /// <param name="showsSkills">Whether the tab with the skills is open.</param>
    public static Node Show(Predicate<AvatarConfig> filter, bool showsSkills = false)
    {
        var (shell, _) = Archive.Open(Archive.MeetHalf);
        var features = shell.Features;
        var minion = features.Archive.Configs.First(config => filter(config));
        var page = new ArchiveAvatarUI.VM(features.Archive, features.AvatarGenerator, shell.Views).ForAvatar(minion);
        if (showsSkills)
            page.ShowSpecialTab();
        return shell.Show(shell.Home(), page);
    }
}

/// <summary>The page of an unknown minion, with the skills of its evolutions.</summary>
sealed class ArchivePageUnknown() : Entry("Screens")
{
    public override Node Create() => ArchivePage.Show(config => config is { Name: "Filchfur", EvolutionLevel: 1 }, showsSkills: true);
}

/// <summary>Four skills with all their values: the most that fits on a page.</summary>
sealed class ArchivePageSpecials() : Entry("Screens")
{
    public override Node Create() => ArchivePage.Show(config => config is { Name: "Quillian", EvolutionLevel: 2 }, showsSkills: true);
}
