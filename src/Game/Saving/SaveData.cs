using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>
/// Everything the player owns and has done, with a property for each feature. Features keep their part and change it in place. A new
/// <see cref="SaveData"/> is a complete starting game.
/// </summary>
public sealed class SaveData
{
    /// <summary>When the saved game was last played. One that was never saved is older than any other.</summary>
    [JsonPropertyName("timestamp")]
    public DateTime SaveTimestamp { get; set; } = DateTime.UnixEpoch;

    /// <summary>Shows which of two copies continues the other.</summary>
    [JsonPropertyName("history")]
    public SaveHistory History { get; private set; } = new();

    [JsonPropertyName("version")]
    public GameVersion Version { get; set; } = new(0, 0, 1);

    /// <summary>How many times the game was started from this save.</summary>
    [JsonPropertyName("starts")]
    public int Starts { get; set; }

    [JsonPropertyName("time")]
    public TimeData Time { get; private set; } = new();

    [JsonPropertyName("avatars")]
    public AvatarsData Avatars { get; private set; } = new();

    [JsonPropertyName("groups")]
    public AvatarGroupsData Groups { get; private set; } = new();

    [JsonPropertyName("currency")]
    public CurrencyData Currency { get; private set; } = new();

    [JsonPropertyName("artefacts")]
    public ArtefactsData Artefacts { get; private set; } = new();

    [JsonPropertyName("rewards")]
    public RewardsData Rewards { get; private set; } = new();

    [JsonPropertyName("traps")]
    public TrapsData Traps { get; private set; } = new();

    [JsonPropertyName("raids")]
    public RaidsData Raids { get; private set; } = new();

    [JsonPropertyName("event")]
    public EventRaidRankingData Event { get; private set; } = new();

    [JsonPropertyName("ads")]
    public AdsData Ads { get; private set; } = new();

    [JsonPropertyName("rating")]
    public RatingData Rating { get; private set; } = new();

    [JsonPropertyName("achievements")]
    public AchievementsData Achievements { get; private set; } = new();

    [JsonPropertyName("promoCodes")]
    public PromoCodesData PromoCodes { get; private set; } = new();

    [JsonPropertyName("coupons")]
    public CouponsData Coupons { get; private set; } = new();

    [JsonPropertyName("hints")]
    public HintsData Hints { get; private set; } = new();

    [JsonPropertyName("tracker")]
    public TrackingSaveData Tracking { get; private set; } = new();

    [JsonPropertyName("settings")]
    public SettingsData Settings { get; private set; } = new();

    [JsonPropertyName("profile")]
    public ProfileData Profile { get; private set; } = new();

    [JsonPropertyName("publicProfile")]
    public PublicProfileData PublicProfile { get; private set; } = new();

    [JsonPropertyName("publicGame")]
    public PublicGameData PublicGame { get; private set; } = new();

    [JsonPropertyName("arena")]
    public ArenaData Arena { get; private set; } = new();

    [JsonPropertyName("currencyBoni")]
    public CurrencyBoniData CurrencyBoni { get; private set; } = new();

    [JsonPropertyName("archive")]
    public ArchiveData Archive { get; private set; } = new();

    [JsonPropertyName("dungeon")]
    public DungeonData Dungeon { get; private set; } = new();

    [JsonPropertyName("tavern")]
    public TavernData Tavern { get; private set; } = new();

    [JsonPropertyName("replicator")]
    public ReplicatorData Replicator { get; private set; } = new();

    [JsonPropertyName("reset")]
    public ResetData Reset { get; private set; } = new();

    [JsonPropertyName("dailyQuests")]
    public DailyQuestsData DailyQuests { get; private set; } = new();

    [JsonPropertyName("weeklyQuests")]
    public WeeklyQuestData WeeklyQuests { get; private set; } = new();

    [JsonPropertyName("dailySpin")]
    public DailySpinData DailySpin { get; private set; } = new();

    [JsonPropertyName("shop")]
    public ShopData Shop { get; private set; } = new();

    [JsonPropertyName("tutorial")]
    public TutorialData Tutorial { get; private set; } = new();

    [JsonPropertyName("guild")]
    public GuildSaveData Guild { get; private set; } = new();

    /// <summary>Whether <see cref="History"/> belongs to this copy. Older versions save without one, or leave it as it was.</summary>
    public bool HasHistory => History.Saves.Count > 0 && History.Timestamp == SaveTimestamp;

    public SaveData Clone() => JsonSerializer.Default.Deserialize<SaveData>(JsonSerializer.Default.Serialize(this))!;
}
