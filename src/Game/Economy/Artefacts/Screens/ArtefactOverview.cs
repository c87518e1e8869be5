namespace Brindlefog;

/// <summary>Lists all artefacts, worn or not, on the shelves of the armoury.</summary>
public sealed partial class ArtefactOverview : View<ArtefactOverview.VM>
{
    const float CardGap = 15;

    readonly CardList<ArtefactWithCardView, ArtefactWithCardView.VM> listView = new(() => new(), cardScale: 1)
    {
        CardSize = ArtefactWithCardView.DefaultSize, FillsWidth = true, Gap = CardGap,
    };
    readonly Node emptyHintObject;

    public ArtefactOverview()
    {
        // Covers the panel up to its border.
        this.Fill(14, 14, 14, 14);
        Padding = new(6, 16, 6, 0);
        var shelves = new Shelves(listView) { PinnedTo = Anchors.Fill };
        listView.Scrolled = shelves.Invalidate;
        Children =
        [
            shelves, listView,
            (emptyHintObject = new Column
            {
                // Puts the hint between two shelves.
                Padding = new(0, 270, 0, 0),
                Justify = Alignment.Start,
                Children =
                [
                    new Image("trainer/moth") { Width = 190 },
                    new DynamicFont(FontStyle.SubTitle, LC.ARTEFACTS_COLLECTION_EMPTY) { Horizontal = HorizontalAlignment.Center },
                ],
            }),
        ];
        Observe(vm => Show(vm.ArtefactViewModels));
    }

    void Show(IReadOnlyList<ArtefactWithCardView.VM> entries)
    {
        listView.Setup(entries);
        emptyHintObject.Active = entries.Count == 0;
    }

    /// <summary>Draws the wall, and shelf boards that scroll with the list.</summary>
    sealed class Shelves(ScrollArea list) : Node
    {
        /// <summary>Distance from the top of the list to the first board.</summary>
        const float FirstBoard = 290;

        static readonly float boardSpacing = ArtefactWithCardView.DefaultSize.Y + CardGap;
        static readonly Picture wall = Pictures.Get("trainer/armoury");
        static readonly Picture board = Pictures.Get("trainer/shelf");

        protected override void OnDraw(DrawContext context)
        {
            var canvas = context.Canvas;
            canvas.Save();
            canvas.ClipRect(SKRect.Create(Size.X, Size.Y));
            wall.PaintCovering(canvas, SKRect.Create(Size.X, Size.Y), context.Alpha);
            for (var y = FirstBoard - list.Offset.Y; y < Size.Y; y += boardSpacing)
                if (y > -board.Size.Y)
                    board.Paint(canvas, SKRect.Create(0, y, board.Size.X, board.Size.Y), context.Alpha);
            canvas.Restore();
        }
    }
}
