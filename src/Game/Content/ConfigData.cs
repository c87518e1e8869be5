/*
 * Holds what is read from one JSON document, in which each key fills one property.
 * ShippedConfiguration builds that document from the files in content/config and takes the keys
 * from the file names, so missions.json fills Tavern. A section whose key is missing keeps the
 * object created here instead of being null. The setters are private, and System.Text.Json by
 * itself skips such setters without JsonInclude, so the serializer in use has to allow them.
 */
using System.Text.Json.Serialization;

namespace Brindlefog;

/// <summary>The game's configuration, with a section for each feature. The game never changes it.</summary>
public sealed class ConfigData
{
    /// <summary>
    /// Unlike the sections, this is null if the configuration doesn't state it.
    /// </summary>
    [JsonPropertyName("version")]
    public GameVersion? Version { get; private set; }

    /// <summary>How many minions fight in one squad.</summary>
    [JsonPropertyName("squadSize")]
    public int SquadSize { get; private set; } = 9;

    [JsonPropertyName("avatars")]
    public AvatarsConfig Avatars { get; private set; } = new();

    /// <summary>
    /// ArtefactGenerator draws from these lists with saved seeds, so a change to their entries or
    /// order can change what a saved seed gives.
    /// </summary>
    [JsonPropertyName("artefacts")]
    public ArtefactsConfig Artefacts { get; private set; } = new();

    [JsonPropertyName("currency")]
    public CurrencyConfig Currency { get; private set; } = new();

    [JsonPropertyName("traps")]
    public TrapsConfig Traps { get; private set; } = new();

    [JsonPropertyName("raids")]
    public RaidsConfig Raids { get; private set; } = new();

    [JsonPropertyName("map")]
    public MapConfig Map { get; private set; } = new();

    /// <summary>
    /// The key is missions, which is also the name that TavernCheck uses in its findings.
    /// </summary>
    [JsonPropertyName("missions")]
    public TavernConfig Tavern { get; private set; } = new();

    [JsonPropertyName("reset")]
    public ResetConfig Reset { get; private set; } = new();

    [JsonPropertyName("archive")]
    public ArchiveConfig Archive { get; private set; } = new();

    [JsonPropertyName("dungeon")]
    public DungeonConfig Dungeon { get; private set; } = new();

    [JsonPropertyName("replicator")]
    public ReplicatorConfig Replicator { get; private set; } = new();

    [JsonPropertyName("dailyQuests")]
    public DailyQuestsConfig DailyQuests { get; private set; } = new();

    [JsonPropertyName("weeklyQuests")]
    public WeeklyQuestsConfig WeeklyQuests { get; private set; } = new();

    [JsonPropertyName("dailySpin")]
    public DailySpinConfig DailySpin { get; private set; } = new();

    [JsonPropertyName("guilds")]
    public GuildConfig Guilds { get; private set; } = new();

    [JsonPropertyName("bosses")]
    public BossesConfig Bosses { get; private set; } = new();

    [JsonPropertyName("shop")]
    public ShopConfig Shop { get; private set; } = new();

    [JsonPropertyName("ads")]
    public AdsConfig Ads { get; private set; } = new();

    [JsonPropertyName("promoCodes")]
    public PromoCodesConfig PromoCodes { get; private set; } = new();

    /// <summary>
    /// TutorialCheck accepts this section without steps, but once it has one, the steps that must
    /// exist are required.
    /// </summary>
    [JsonPropertyName("tutorial")]
    public TutorialConfig Tutorial { get; private set; } = new();

    [JsonPropertyName("films")]
    public FilmsConfig Films { get; private set; } = new();

    [JsonPropertyName("rating")]
    public RatingConfig Rating { get; private set; } = new();

    [JsonPropertyName("achievements")]
    public AchievementsConfig Achievements { get; private set; } = new();

    [JsonPropertyName("hints")]
    public HintsConfig Hints { get; private set; } = new();

    [JsonPropertyName("pvp")]
    public ArenaConfig Arena { get; private set; } = new();

    [JsonPropertyName("profile")]
    public ProfileConfig Profile { get; private set; } = new();

    [JsonPropertyName("settings")]
    public SettingsConfig Settings { get; private set; } = new();

    /// <summary>
    /// Without this section, DeleteAccount is off, because IsActiveOnCurrentPlatform is false by
    /// default.
    /// </summary>
    [JsonPropertyName("featureToggle")]
    public FeatureToggleConfig FeatureToggle { get; private set; } = new();
}
