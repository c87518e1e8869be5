namespace Brindlefog;

/// <summary>The library inside the pile of books: two of them are the tabs, and the librarian says what stands in the case.</summary>
public sealed partial class ArchiveUI : View<ArchiveUI.VM>
{
    /// <summary>The drawing behind everything; the map has it painted ahead.</summary>
    public const string Place = "archive/room";

    readonly ArchiveOverviewUI overviewUI = new();
    readonly ArchiveCollectionUI collectionUI = new();
    readonly BookTab overviewTab;
    readonly BookTab collectionTab;
    readonly MapAlert collectionNotification;
    readonly SpeechBubble bubble;
    readonly Librarian librarian = new();

    public ArchiveUI()
    {
        var shelves = new Stack(new(12, 42, 12, 0)) { Children = [overviewUI, collectionUI] };
        // It stands on a floor that nobody sees.
        shelves.Fill(376, 132, 8, 0);
        var frame = new Image("archive/case-low") { Slices = new(48, 50, 48, 24), LetsPointerThrough = true };
        frame.Fill(376, 132, 8, -40);
        Children =
        [
            new Backdrop(Place) { Above = new(0xff191129), Below = new(0xff33275f) },
            librarian.OtherEnd,
            new TopBar(LC.MAP_LABEL_ARCHIVE, () => ViewModel.Close()) { IsBelowPurse = true, PinnedTo = Anchors.WholeTop },
            frame, shelves,
            new Image("archive/book-floor") { PinnedTo = Anchors.TopLeft, Position = new(8, -928), LetsPointerThrough = true },
            (collectionTab = new BookTab(LC.ARCHIVE_TAB_COLLECTIONS, () => ViewModel.ShowCollection()) { PinnedTo = Anchors.TopLeft, Position = new(16, -822) }),
            (overviewTab = new BookTab(LC.ARCHIVE_TAB_OVERVIEW, () => ViewModel.ShowOverview()) { PinnedTo = Anchors.TopLeft, Position = new(16, -722) }),
            librarian,
            (collectionNotification = new MapAlert { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(338, -846) }),
            // Whatever she says, the way back stays free.
            (bubble = new SpeechBubble
            {
                PinnedTo = Anchors.TopLeft, Pivot = new(0, 0), Position = new(24, -440), MaxSize = new(340, 296), Justify = Alignment.Stretch, TailAt = .2f,
            }),
        ];
        bubble.Label.Wrap = bubble.Label.Shrinks = true;
        Follow(vm => Open(vm.IsCollectionVisible));
        Follow(vm => collectionNotification.SetStatus(vm.ShowCollectionTabAlert));
    }

    public override void Setup(VM viewModel)
    {
        overviewUI.Setup(viewModel.OverviewVM);
        collectionUI.Setup(viewModel.CollectionVM);
        base.Setup(viewModel);
    }

    /// <summary>In a narrow window the purse lies where she looks out.</summary>
    protected override void Arrange(Vector2 room)
    {
        librarian.OtherEnd.IsVisible = room.X > 1800;
        base.Arrange(room);
    }

    void Open(bool isCollection)
    {
        (overviewUI.Active, collectionUI.Active) = (!isCollection, isCollection);
        (overviewTab.IsOpen, collectionTab.IsOpen) = (!isCollection, isCollection);
        bubble.Label.SetLocalizationKey(isCollection ? LC.ARCHIVE_COLLECTIONS_DESCRIPTION : LC.ARCHIVE_OVERVIEW_DESCRIPTION);
        if (!IsActive)
            return;
        bubble.PunchScale(.05f, .25);
        librarian.Chew();
    }

    /// <summary>A book on its side. The open one sticks out of the pile.</summary>
    sealed class BookTab : SlidingTab
    {
        readonly DynamicFont title = new(FontStyle.Button)
        {
            FontSize = 34, Shrinks = true, Color = Palette.SecondaryText, PinnedTo = Anchors.Center, Position = new(6, 2), Size = new(216, 60),
        };

        public BookTab(string key, Action clicked) : base("archive/book", 16, 8, clicked)
        {
            Size = new(340, 112);
            title.SetLocalizationKey(key);
            Cover.Add(title);
        }

        protected override void OnOpenChanged() => title.Color = IsOpen ? Palette.Gold : Palette.SecondaryText;
    }
}
