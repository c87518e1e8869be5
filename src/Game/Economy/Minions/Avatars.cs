namespace Brindlefog;

/// <summary>The player's minions and squads.</summary>
public sealed class Avatars : ViewModel
{
    readonly AvatarsData data;
    readonly AvatarGroupsData groups;
    readonly PublicGameData publicGame;
    readonly SquadGenerator squadGenerator;
    readonly Func<int> getMaxSquadSize;
    readonly Func<int> getMaxPlacements;
    readonly Func<bool> isArenaUnlocked;
    readonly List<IAvatar> avatars;

    /// <param name="inventory">Receives the artefacts of saved minions that have more of them than slots.</param>
    /// <param name="getMaxPlacements">Returns the number of places on the battlefield.</param>
    public Avatars(
        AvatarsData data, AvatarGroupsData groups, PublicGameData publicGame, ArtefactsData inventory,
        AvatarGenerator avatarGenerator, SquadGenerator squadGenerator, Func<int> getMaxSquadSize, Func<int> getMaxPlacements,
        Func<bool> isArenaUnlocked)
    {
        this.data = data;
        this.groups = groups;
        this.publicGame = publicGame;
        AvatarGenerator = avatarGenerator;
        this.squadGenerator = squadGenerator;
        this.getMaxSquadSize = getMaxSquadSize;
        this.getMaxPlacements = getMaxPlacements;
        this.isArenaUnlocked = isArenaUnlocked;
        avatars = [.. data.Avatars.Where(IsKnown).Select(record => CreateAvatar(record, inventory))];
    }

    public AvatarGenerator AvatarGenerator { get; }

    public FilterData FilterData => data.FilterData;

    public IReadOnlyList<IAvatar> AllAvatars => avatars;

    /// <summary>Minions outside the <see cref="ActiveGroup"/>.</summary>
    public IEnumerable<IAvatar> RosterAvatars
    {
        get
        {
            var inSquad = ActiveGroup.AvatarIDs.ToHashSet();
            return avatars.Where(avatar => !inSquad.Contains(avatar.Id));
        }
    }

    public IEnumerable<IAvatar> ActiveAvatars => GetMembers(ActiveGroup);

    public IEnumerable<IAvatar> RaidAvatars => GetMembers(RaidGroup);

    public IEnumerable<IAvatar> PvPAvatars => GetMembers(PvPGroup);

    /// <summary>True if the raid squad isn't full and a minion that could join it is available.</summary>
    public bool HasRaidReserves => RaidAvatars.Count() < getMaxSquadSize()
        && avatars.Exists(avatar => avatar is { IsRecruitable: true, IsAvailable: true } && RaidGroup.GetPlacement(avatar) == -1);

    /// <summary>Each read creates a squad for one fight, in the player's formation.</summary>
    public ISquad RaidSquad => squadGenerator.Generate(RaidAvatars, RaidGroup, isPlayer: true);

    public ISquad PvPSquad => squadGenerator.Generate(PvPAvatars, PvPGroup, isPlayer: true);

    /// <summary>The squad that the player is editing.</summary>
    public AvatarGroupData ActiveGroup => groups[ActiveSquadIndex];

    public AvatarGroupData RaidGroup => groups.RaidGroup;

    public AvatarGroupData PvPGroup => groups.PvPGroup;

    public int ActiveSquadIndex { get; set => setProperty(ref field, value); }

    public int RaidSquadIndex
    {
        get => groups.RaidGroupIndex;
        set => setProperty(() => groups.RaidGroupIndex, index => groups.RaidGroupIndex = index, value);
    }

    public int PvPSquadIndex => groups.PvPGroupIndex;

    /// <summary>The number of minions gained since the game started.</summary>
    public int NewAvatarGainedThisSession
    {
        get;
        private set => setProperty(ref field, value);
    }

    /// <summary>The first of <see cref="GetUnreceivedAvatarConfigs"/>, or null.</summary>
    public int? NextUnreceivedShardId => GetUnreceivedAvatarConfigs().FirstOrDefault()?.ShardId;

    /// <summary>Creates another player's arena squad.</summary>
    /// <param name="isPlayer">Whether it fights on this player's side.</param>
    public ISquad SquadFromGameData(PublicGameData gameData, bool isPlayer) => squadGenerator.Generate(gameData, isPlayer);

    /// <summary>Random places on the battlefield for squads without a formation.</summary>
    public IReadOnlyList<int> GetRandomPlacements(int count) => squadGenerator.GetRandomSquadPlacementPositions(count);

    public bool IsSquadIndexUnlocked(int index) => index != groups.PvPGroupIndex || isArenaUnlocked();

    public IEnumerable<int> GetGroupIndexesForAvatar(IAvatar avatar) =>
        groups.Groups.Index().Where(entry => entry.Item.GetPlacement(avatar) != -1).Select(entry => entry.Index);

    public AvatarConfig? GetConfig(int shardId) => AvatarGenerator.GetConfigByShardId(shardId, all: true);

    /// <summary>The minions whose shards can be in the pack, with one entry for each evolution level.</summary>
    public IReadOnlyList<AvatarConfig> GetPackContent(ShardPackConfig? pack) =>
        pack is null ? [] : AvatarGenerator.FindConfigs(pack.Rarity, pack.Faction, pack.Type, all: false, includePremium: false);

    public AvatarConfig? GetRandomAvatarForPack(ShardPackConfig? pack) =>
        GetPackContent(pack) is { Count: > 0 } content ? content.Random() : null;

    /// <summary>Winnable minions that the player doesn't have, common ones first. One entry for each evolution level.</summary>
    public IEnumerable<AvatarConfig> GetUnreceivedAvatarConfigs()
    {
        var owned = avatars.Select(avatar => avatar.ShardId).ToHashSet();
        return AvatarGenerator.ReceivableConfigs
            .Where(config => !owned.Contains(config.ShardId))
            .OrderBy(config => config.Rarity)
            .ThenBy(config => config.ShardId);
    }

    public void AddToActiveSquad(IAvatar avatar)
    {
        if (!avatar.IsAvailable || ActiveAvatars.Count() >= getMaxSquadSize() || ActiveGroup.GetPlacement(avatar) != -1)
            return;
        ActiveGroup.AddEntry(avatar, getMaxPlacements);
        Sounds.Play("Artifact_Equip");
        NotifySquadChanged();
    }

    public void RemoveFromActiveSquad(IAvatar avatar)
    {
        if (!ActiveAvatars.Contains(avatar))
            return;
        ActiveGroup.RemoveEntry(avatar);
        NotifySquadChanged();
    }

    public void RemoveFromAllSquads(IEnumerable<IAvatar> leaving)
    {
        foreach (var avatar in leaving)
        {
            foreach (var group in groups.Groups)
                group.RemoveEntry(avatar);
        }
        NotifySquadChanged();
    }

    /// <summary>Puts minions back to their former places.</summary>
    public void ReturnToRaidSquad(IEnumerable<AvatarGroupEntry> returning)
    {
        foreach (var entry in returning)
            RaidGroup.AddEntry(entry);
        NotifySquadChanged();
    }

    public IAvatar AddNewAvatar(AvatarData record)
    {
        data.AddData(record);
        var avatar = AvatarGenerator.Generate(record);
        avatars.Add(avatar);
        onPropertyChanged(nameof(RosterAvatars));
        NewAvatarGainedThisSession++;
        return avatar;
    }

    /// <summary>The minion that receives new shards, or null. After a split this is the copy.</summary>
    public IAvatar? FindShardReceiver(int shardId) => avatars.Find(avatar => avatar.ShardId == shardId && !avatar.WasSplit);

    /// <summary>Adds shards. The player gets the minion if he doesn't have it yet.</summary>
    public void GainSpecificShard(int shardId, int amount)
    {
        if (amount < 1 || shardId < 0 || GetConfig(shardId) is null)
            return;
        var avatar = FindShardReceiver(shardId) ?? AddNewAvatar(AvatarGenerator.GenerateNew(shardId, 0));
        var previousShards = avatar.Shards;
        avatar.GainShards(amount);
        onPropertyChanged(nameof(GainSpecificShard), avatar, avatar.Shards, previousShards);
    }

    /// <summary>Adds shards of a minion that the player doesn't have. Does nothing if he has them all.</summary>
    public void GainNewShard(int amount)
    {
        if (NextUnreceivedShardId is { } shardId)
            GainSpecificShard(shardId, amount);
    }

    /// <summary>For developers: adds shards of a random minion that isn't recruited yet, or of any if all are.</summary>
    public void GainExistingShard(int amount)
    {
        var notRecruited = avatars.Where(avatar => !avatar.IsRecruitable).ToList();
        var candidates = notRecruited.Count > 0 ? notRecruited : avatars;
        if (candidates.Count > 0)
            GainSpecificShard(candidates.Random().ShardId, amount);
    }

    /// <summary>
    /// Creates a second copy. It can be recruited at once, and gets the shards beyond the threshold and all later ones.
    /// </summary>
    public void Split(IAvatar avatar)
    {
        var shards = avatar.Shards + avatar.RequiredShardsForRecrution - avatar.RequiredShardsForAvatarSplit;
        AddNewAvatar(AvatarGenerator.GenerateNew(avatar.ShardId, shards));
        avatar.MarkAsSplit();
    }

    public void Reset()
    {
        foreach (var avatar in avatars)
            avatar.ResetUpgrades();
    }

    /// <summary>Copies the arena squad to the data that other players see.</summary>
    public void UpdatePublicGameData()
    {
        if (PvPGroup.Members.Count == 0)
            return;
        publicGame.ArenaGroup.RemoveAll();
        PvPGroup.CopyMembersToGroup(publicGame.ArenaGroup);
        publicGame.ArenaMinions.Clear();
        publicGame.ArenaMinions.AddRange(data.Avatars.Where(record => publicGame.ArenaGroup.AvatarIDs.Contains(record.Id)));
        Log.Info($"Other players now see this arena squad: {string.Join(", ", publicGame.ArenaMinions.Select(minion => minion.ShardId))}.");
    }

    protected override void onDispose()
    {
        foreach (var avatar in avatars.OfType<Avatar>())
            avatar.Dispose();
        base.onDispose();
    }

    bool IsKnown(AvatarData record)
    {
        if (AvatarGenerator.IsConfigured(record))
            return true;
        // Keep it in the save, because a later configuration may contain it again.
        Log.Warning($"The save has a minion of the kind {record.ShardId}, which isn't in the configuration. It is hidden.");
        return false;
    }

    IAvatar CreateAvatar(AvatarData record, ArtefactsData inventory)
    {
        if (record.Artefacts.Count > Avatar.SlotCount)
        {
            inventory.Artefacts.AddRange(record.Artefacts.Skip(Avatar.SlotCount));
            record.Artefacts.RemoveRange(Avatar.SlotCount, record.Artefacts.Count - Avatar.SlotCount);
        }
        return AvatarGenerator.Generate(record);
    }

    IEnumerable<IAvatar> GetMembers(AvatarGroupData group) =>
        group.AvatarIDs.Select(id => avatars.Find(avatar => avatar.Id == id)).OfType<IAvatar>();

    void NotifySquadChanged()
    {
        onPropertyChanged(nameof(RosterAvatars));
        onPropertyChanged(nameof(ActiveAvatars));
    }
}
