/*
 * Puts the five rooms, their backdrops, the menu and the top bar together. A choice in the menu
 * goes to ViewModel.Show, and the observed Room comes back to UpdateRooms, which switches
 * backdrop, title, menu and visibility. Show and Hide run UpdateRooms too, so that the open room
 * follows the visibility of the whole.
 */
namespace Brindlefog;

/// <summary>The guild's house. Its rooms are tabs, and the open one fills the rest of the screen.</summary>
public sealed partial class MyGuildUI : View<MyGuildUI.VM>
{
    /// <summary>Backgrounds of the rooms, starting with the one that opens first. The game renders them in advance.</summary>
    public static IEnumerable<string> Backgrounds => looks.Select(look => look.Background);

    /// <summary>Margins of a room, and its maximum width.</summary>
    const float RoomLeft = 372, RoomRight = 24, MaxRoomWidth = 1524;

    const float SlideDistance = 60;

    /// <summary>
    /// In the order of the GuildRoom values and of the rooms array, because UpdateRooms uses the
    /// number of the room as index for all of them.
    /// </summary>
    static readonly (string Background, string TitleKey)[] looks =
    [
        ("guild/hall", LC.GUILD_TITLE), ("guild/snug", LC.GUILD_TITLE), ("guild/office", LC.GUILD_QUEST_TITLE),
        ("guild/cellar", LC.GUILD_DONATIONS_COLLECTED_AMOUNT), ("guild/vault", LC.GUILD_BOSS_UI_BOSS_FIGHTS_TITLE),
    ];

    readonly MyGuildOverviewUI overviewUI = new();
    readonly MyGuildChatUI chatUI = new();
    readonly MyGuildQuestUI questUI = new();
    readonly MyGuildDonationsUI donationsUI = new();
    readonly MyGuildBossUI bossUI = new();
    readonly View[] rooms;
    readonly Backdrop[] backdrops;
    readonly GuildRoomMenu menu;
    readonly Node roomArea;
    readonly TopBar topBar;
    /// <summary>
    /// Starts at the value 0, so opening the first room does not slide it in.
    /// </summary>
    GuildRoom shownRoom;

    public MyGuildUI()
    {
        rooms = [overviewUI, chatUI, questUI, donationsUI, bossUI];
        // SlideIn fades a room as a whole.
        foreach (var room in rooms)
            room.HasGroupOpacity = true;
        backdrops = [.. looks.Select(look => new Backdrop(look.Background) { ColorAbove = Palette.Night, ColorBelow = Palette.Ink, Active = false })];
        Children =
        [
            .. backdrops,
            (topBar = new TopBar(back: () => ViewModel.Close()) { PinnedTo = Anchors.TopEdge, HasLantern = false, IsCoveredByCurrencyBar = true }),
            (menu = new GuildRoomMenu(room => ViewModel.Show(room))),
            (roomArea = new Node { Children = rooms }),
        ];
        Observe(vm => menu.ShowEmblem(vm.Emblem));
        Observe(vm => menu.ShowAlerts(vm.IsQuestAlertVisible, vm.IsChatAlertVisible));
        Observe(vm => UpdateRooms(vm.Room));
    }

    public override void Setup(VM viewModel)
    {
        // The rooms get their view models before base.Setup, so that each has its own by the time
        // this view starts to work with viewModel.
        overviewUI.Setup(viewModel.GuildOverviewVM);
        chatUI.Setup(viewModel.GuildChatVM);
        questUI.Setup(viewModel.GuildQuestVM);
        donationsUI.Setup(viewModel.GuildImprovementsVM);
        bossUI.Setup(viewModel.GuildBossVM);
        base.Setup(viewModel);
    }

    /// <summary>Passes the visibility on to the open room.</summary>
    public override void Show()
    {
        // Comes first, because UpdateRooms reads the Visibility that it changes.
        base.Show();
        UpdateRooms(ViewModel.Room);
    }

    public override void Hide()
    {
        base.Hide();
        UpdateRooms(ViewModel.Room);
    }

    protected override void Arrange(Vector2 size)
    {
        // A width of 2400 leaves 2004, so the room is limited to 1524 and starts at 372 + 240 =
        // 612. At 1920 it fits exactly and starts at 372.
        var availableWidth = size.X - RoomLeft - RoomRight;
        roomArea.Size = new(MathF.Min(availableWidth, MaxRoomWidth), size.Y);
        roomArea.At(RoomLeft + (availableWidth - roomArea.Size.X) / 2, 0);
        menu.At(26, 108);
        base.Arrange(size);
    }

    void UpdateRooms(GuildRoom openRoom)
    {
        var isVisible = Visibility == VisibilityState.Visible;
        foreach (var (index, view) in rooms.Index())
        {
            backdrops[index].Active = index == (int)openRoom;
            // While the house is hidden this hides the open room too, though its backdrop and
            // title stay set.
            view.UpdateVisibility(isVisible && index == (int)openRoom);
        }
        topBar.Label.SetLocalizationKey(looks[(int)openRoom].TitleKey);
        menu.Open(openRoom);
        // Y points upwards, so a later room starts 60 lower and rises, and an earlier one comes
        // down from above. A change while hidden is recorded in shownRoom without a slide.
        if (isVisible && openRoom != shownRoom)
            SlideIn(rooms[(int)openRoom], openRoom > shownRoom ? -SlideDistance : SlideDistance);
        shownRoom = openRoom;
    }

    /// <summary>From above or below, as the rooms are arranged in the house.</summary>
    static void SlideIn(View room, float startY)
    {
        (room.Alpha, room.Position) = (0, new(0, startY));
        room.FadeTo(1, .25);
        room.MoveTo(Vector2.Zero, .25, Ease.OutQuad);
    }
}
