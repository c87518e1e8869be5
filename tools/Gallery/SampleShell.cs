namespace Gallery;

/// <summary>What the screens around the game need, without a server.</summary>
sealed class SampleShell
{
    readonly SoundManager sound = new(Sounds.Player ?? new SoundPlayer(Path.Combine(AppContext.BaseDirectory, "content", "sounds"), isAudible: false));

    public Views Views { get; } = new();

    /// <summary>A screen with whatever else is navigated to above it.</summary>
    public Node Show(params ReadOnlySpan<Brindlefog.Framework.ViewModel> screens)
    {
        Views.Fill();
        var stage = new Node { PinnedTo = Anchors.Fill, Children = [Views] };
        foreach (var screen in screens)
            Views.NavigateTo(screen);
        return stage;
    }

    public HomeUI.VM Home() => new(new PublicProfileData { Name = "Soggy Turnip" }, Settings(), sound, Views);

    public SettingsUI.VM Settings()
    {
        var toggles = JsonSerializer.Default.Deserialize<FeatureToggleConfig>("""{"deleteAccount":{"steam":true}}""")!;
        var settings = new Settings(Sample.Read<SettingsConfig>("settings"), new SettingsData { MusicVolume = 7, Language = Localizer.Instance?.CurrentLanguageCode ?? "en" }, sound, new HeadlessWindow());
        return new(Views, settings, toggles, () => Task.FromResult(false), Start());
    }

    public LoadingScreenUI.VM Loading() => new(Start().Initializer);

    /// <summary>A start-up that never begins.</summary>
    InitializerUI.VM Start()
    {
        var language = Localizer.Instance?.CurrentLanguageCode;
        var start = new InitializerUI(new GameSurroundings
        {
            Server = "",
            Folder = new DataFolder(Directory.CreateTempSubdirectory("gallery-").FullName),
            Addresses = TolvanConfig.At(""),
            Sound = sound,
        });
        // It brings texts of its own, in the language of this computer.
        Localizer.Instance!.ChangeLanguage(language);
        return start.ViewModel;
    }
}
