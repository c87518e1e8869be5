namespace Brindlefog;

/// <summary>Loads, compiles and draws in advance what the player would have to wait for later.</summary>
public static class Preloader
{
    /// <summary>The ones that take longest to draw, beginning with the screens that players are most likely to open.</summary>
    static readonly string[] backdrops =
    [
        RaidRoad.Background, RaidRoad.Foreground, AvatarTrainerUI.Background, SquadField.Background, DungeonUI.Background, EventRaidUI.FairPicture,
        .. MyGuildUI.Backgrounds, TavernUI.Background, GuildsUI.Background, DailyQuestsUI.Background, DailySpinUI.Background, ArenaUI.Stands, ArenaUI.Gates,
        ArenaUI.Box, ShopUI.Background, AchievementsUI.Background, EventRaidLeaderboardUI.Background, ArenaLeaderboardUI.Background, TavernDetailsUI.Background,
        ArchiveUI.Background, ResetUI.Background, ReplicatorUI.Background, PlayerProfileUI.Background,
    ];

    /// <summary>Draws the valley in advance, while the game is still loading.</summary>
    /// <param name="stage">Its window determines the size.</param>
    public static Task PreloadValley(Stage stage) => Valley.Prepare(GetScale(stage));

    /// <summary>
    /// Compiles the code of the screens behind the buildings, loads their pictures and draws the largest ones, while the player is still
    /// looking at the valley. It uses a single thread, because it isn't urgent.
    /// </summary>
    /// <inheritdoc cref="PreloadValley"/>
    public static Task PreloadScreens(Stage stage, CancellationToken cancellation)
    {
        var (window, scale) = (stage.WindowArea.Size.X, GetScale(stage));
        return Task.Factory.StartNew(PreloadAll, cancellation, TaskCreationOptions.LongRunning, TaskScheduler.Default);

        void PreloadAll()
        {
            foreach (var library in new[] { typeof(Preloader), typeof(ViewModel), typeof(Node), typeof(GuildProgressionConfig), typeof(IntExtension) })
                JitWarmUp.Prepare(library.Assembly, cancellation);
            Pictures.PrepareAll(["kit", "raids", "trainer"], cancellation);
            Figures.Library.PrepareAll(cancellation);
            _ = ParticleLibrary.Shared;
            Pictures.Get(NightSky.Drawing).Prefetch(scale);
            foreach (var drawing in backdrops.TakeWhile(_ => !cancellation.IsCancellationRequested))
                Backdrop.Prefetch(drawing, window, scale);
            foreach (var wall in RoomPicture.Backgrounds.TakeWhile(_ => !cancellation.IsCancellationRequested))
                Pictures.Get(wall).Prefetch(scale * BuildingListItemView.PictureScale);
        }
    }

    /// <summary>Pixels per unit.</summary>
    static float GetScale(Stage stage) => Vector2.Distance(stage.ToWindow(Vector2.Zero), stage.ToWindow(Vector2.UnitY));
}
