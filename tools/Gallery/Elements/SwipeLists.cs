/*
 * Shows two swipe lists with the same nine cards, a basket between them, and a controller with
 * dots and arrows for the paged list. Cards of the endless list are drag items, so a sideways
 * movement swipes the list and a vertical one lifts a card, which the basket counts when it is
 * dropped. Use swipes the first list, turns a page of the second and then holds a card over the
 * basket.
 */
namespace Gallery;

/// <summary>An endless list that stops at any card, and one that turns pages. Cards can be dragged down, out of the first.</summary>
sealed class SwipeLists() : Entry("Elements")
{
    /// <summary>
    /// Shared by the lists, their items and the cards, which must agree on the size for snapping to
    /// fit.
    /// </summary>
    static readonly Vector2 cell = new(220, 300);

    public override Node Create()
    {
        // Created before the lists, because the drag items need it in their constructor. Its
        // children follow later, with the sky first so that it lies behind the rest.
        var screen = new Node { PinnedTo = Anchors.Fill };
        // Each item can create a second card of the same minion for the drag, apart from the one
        // that CreateList puts in the list. Horizontal drags are refused so that they are left to
        // the list.
        var endless = CreateList(SnapMode.Item, endless: true, name => new ScrollableDragDropItem(() => CreateCard(name), screen) { AllowHorizontalDrag = false });
        var pages = CreateList(SnapMode.Page, endless: false, _ => new Node());
        screen.Add(new NightSky());
        screen.Add(new Column(26)
        {
            PinnedTo = Anchors.Center,
            Children =
            [
                endless,
                new Basket(),
                pages,
                new SwipeListController(pages)
                {
                    Size = new(1000, 90),
                    InactivePage = () => new Dot(Palette.PanelEdge),
                    ActivePage = new Dot(Palette.Gold),
                    BtnPageLeft = CreateArrow(0, Anchors.Left),
                    BtnPageRight = CreateArrow(180, Anchors.Right),
                    RemoveInactiveButtons = false,
                },
            ],
        });
        return screen;
    }

    public override void Use(TestStage stage, Node shown)
    {
        // In the order of the column: 0 is the endless list, 1 the one with pages.
        var lists = shown.FindDescendants<EndlessSwipeList>().ToList();
        // 330 is one and a half cells of 220, so the list is let go between two cards and has to
        // snap.
        stage.Drag(lists[0].CanvasCenter, lists[0].CanvasCenter + new Vector2(330, 0));
        stage.Release();
        lists[1].GotoPage(1);
        // Both lists need time to come to rest. The position of a card that is read earlier would
        // be out of date when the drag begins.
        stage.Wait(4);
        var card = lists[0].FindDescendants<ScrollableDragDropItem>(onlyActive: true).ElementAt(1);
        // With a list as high as its cells, the basket begins 150 + 26 = 176 below the centre of
        // the card and ends at 286, so 220 lies on it.
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(0, 220));
    }

    /// <summary>
    /// The caller decides what kind of node an item is; the size and the visible card are added
    /// here, so the factory may return an empty node.
    /// </summary>
    static EndlessSwipeList CreateList(SnapMode snaps, bool endless, Func<string, Node> createItem)
    {
        var list = new EndlessSwipeList { AutoSize = true, Cellsize = cell, SnapMode = snaps, Endless = endless };
        foreach (var name in (string[])["tonka", "boohilda", "gerkin", "forkbert", "clatterby", "mossback", "nibknuckle", "furnagut", "duskworth"])
        {
            var item = createItem(name);
            item.Size = cell;
            item.Add(CreateCard(name));
            list.Add(item);
        }
        return list;
    }

    /// <summary>
    /// 16 smaller than its cell in both directions, 204 by 284, which leaves a gap between
    /// neighbours.
    /// </summary>
    static Panel CreateCard(string name)
    {
        var figure = new FigureNode(Figures.Find(name));
        figure.Fill(16, 20, 16, 20);
        return new Panel { PinnedTo = Anchors.Center, Size = cell - new Vector2(16), Children = [figure] };
    }

    /// <summary>
    /// Both arrows use the same picture, and a rotation of 180 turns it to the right.
    /// </summary>
    static RoundButton CreateArrow(float rotation, Anchors anchors) => new(ButtonColor.Gold, "back") { PinnedTo = anchors, IconRotation = rotation };

    sealed class Dot(SKColor color) : Node
    {
        protected override void OnDraw(DrawContext context) => context.Canvas.DrawCircle(0, 0, 12, Paints.Fill(color));
    }

    /// <summary>Shows what was dropped on it.</summary>
    sealed class Basket : Panel, IDropTarget
    {
        readonly DynamicFont label = new(FontStyle.Description) { Text = "Drop somebody here.", PinnedTo = Anchors.Center };
        int count;

        public Basket()
        {
            Size = new(1000, 110);
            BlocksPointer = true;
            Add(label);
        }

        /// <summary>
        /// Counts before it writes, so the first drop shows 1.
        /// </summary>
        public void OnDropped(DragDropItem item) => label.Text = $"Dropped: {++count}";

        public void OnPointerEnter(DragDropItem item) => label.Color = Palette.Gold;

        /// <summary>
        /// Null removes the gold set on entering and gives the label back the colour of its style.
        /// </summary>
        public void OnPointerExit(DragDropItem item) => label.Color = null;
    }
}
