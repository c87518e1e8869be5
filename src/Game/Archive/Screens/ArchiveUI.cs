namespace Brindlefog;

/// <summary>The archive: a library with a tab for all minions and one for the families. The librarian explains the open tab.</summary>
public sealed partial class ArchiveUI : View<ArchiveUI.VM>
{
    /// <summary>Name of the background picture. The map loads it in advance.</summary>
    public const string Background = "archive/room";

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
        shelves.Fill(376, 132, 8, 0);
        var frame = new Image("archive/case-low") { Slices = new(48, 50, 48, 24), IgnoresPointer = true };
        // The frame's lower edge is outside the window.
        frame.Fill(376, 132, 8, -40);
        Children =
        [
            new Backdrop(Background) { ColorAbove = new(0xff191129), ColorBelow = new(0xff33275f) },
            librarian.Tail,
            new TopBar(LC.MAP_LABEL_ARCHIVE, () => ViewModel.Close()) { IsCoveredByCurrencyBar = true, PinnedTo = Anchors.TopEdge },
            frame, shelves,
            new Image("archive/book-floor") { PinnedTo = Anchors.TopLeft, Position = new(8, -928), IgnoresPointer = true },
            (collectionTab = new BookTab(LC.ARCHIVE_TAB_COLLECTIONS, () => ViewModel.ShowCollection()) { PinnedTo = Anchors.TopLeft, Position = new(16, -822) }),
            (overviewTab = new BookTab(LC.ARCHIVE_TAB_OVERVIEW, () => ViewModel.ShowOverview()) { PinnedTo = Anchors.TopLeft, Position = new(16, -722) }),
            librarian,
            (collectionNotification = new MapAlert { PinnedTo = Anchors.TopLeft, Pivot = new(.5f), Position = new(338, -846) }),
            // The size is limited so that no text covers the back button.
            (bubble = new SpeechBubble
            {
                PinnedTo = Anchors.TopLeft, Pivot = new(0, 0), Position = new(24, -440), MaxSize = new(340, 296), Justify = Alignment.Stretch, TailPosition = .2f,
            }),
        ];
        bubble.Label.Wrap = bubble.Label.Shrinks = true;
        Observe(vm => Open(vm.IsCollectionVisible));
        Observe(vm => collectionNotification.SetStatus(vm.ShowCollectionTabAlert));
    }

    public override void Setup(VM viewModel)
    {
        overviewUI.Setup(viewModel.OverviewVM);
        collectionUI.Setup(viewModel.CollectionVM);
        base.Setup(viewModel);
    }

    /// <summary>Hides the librarian's tail in narrow windows, where the currency bar is in its place.</summary>
    protected override void Arrange(Vector2 space)
    {
        librarian.Tail.IsVisible = space.X > 1800;
        base.Arrange(space);
    }

    void Open(bool isCollection)
    {
        (overviewUI.Active, collectionUI.Active) = (!isCollection, isCollection);
        (overviewTab.IsOpen, collectionTab.IsOpen) = (!isCollection, isCollection);
        bubble.Label.SetLocalizationKey(isCollection ? LC.ARCHIVE_COLLECTIONS_DESCRIPTION : LC.ARCHIVE_OVERVIEW_DESCRIPTION);
        if (!IsActiveInTree)
            return;
        bubble.PunchScale(.05f, .25);
        librarian.Chew();
    }

    /// <summary>A tab that looks like a book lying on its side. The open one sticks out of the pile.</summary>
    sealed class BookTab : SlidingTab
    {
        readonly DynamicFont title = new(FontStyle.Button)
        {
            FontSize = 34, Shrinks = true, Color = Palette.SecondaryText, PinnedTo = Anchors.Center, Position = new(6, 2), Size = new(216, 60),
        };

        public BookTab(string key, Action clicked) : base("archive/book", openOffset: 16, hoverOffset: 8, clicked)
        {
            Size = new(340, 112);
            title.SetLocalizationKey(key);
            Cover.Add(title);
        }

        protected override void OnOpenChanged() => title.Color = IsOpen ? Palette.Gold : Palette.SecondaryText;
    }
}
