/*
 * Checks the swipe list together with its controller and the cards that can be dragged out of it.
 * Most tests let Show fill a list with ten cells and connect its events to the counters, then move
 * it by a drag, a button or a Goto method. They wait until the movement has settled before they
 * compare positions. Swipe is the drag without momentum; tests that need coasting or a held
 * pointer drive the stage directly.
 */
namespace Brindlefog.Tests;

public sealed class SwipeListTests : IDisposable
{
    /// <summary>
    /// Width of an item, so a drag by 100 moves the list by one item.
    /// </summary>
    const float Cell = 100;

    readonly TestStage stage = new();
    /// <summary>
    /// Counters raised by the handlers that Show adds. xUnit creates a new instance for each test
    /// case, so they start at zero.
    /// </summary>
    int pageChanges, itemChanges, finishedScrolls;

    public void Dispose() => stage.Dispose();

    /// <summary>Ten items, of which five are visible.</summary>
    [Theory]
    [InlineData(false, SnapMode.Item, -160, 2)]
    [InlineData(false, SnapMode.Page, -260, 5)]
    [InlineData(false, SnapMode.NoSnap, -250, 2.5f)]
    [InlineData(false, SnapMode.Item, 300, 0)]
    [InlineData(true, SnapMode.Item, 160, 8)]
    [InlineData(true, SnapMode.Page, 260, 5)]
    public void After_a_swipe_the_list_stops_at_the_position_required_by_its_snap_mode(bool endless, SnapMode snapMode, float distance, float expected)
    {
        // A drag of -160 is 1.6 items and snaps to item 2. In page mode, -260 is more than half a
        // page of five and goes on to item 5. A list that isn't endless returns to 0 when pulled
        // back beyond its start. An endless one wraps: 10 - 1.6 = 8.4 snaps to item 8, and 10 -
        // 2.6 = 7.4 is nearer to the page at 5 than to the one at 10.
        var list = Show(new() { Endless = endless, SnapMode = snapMode, AutoSize = true, Cellsize = new(Cell) });
        Swipe(list, distance);
        Assert.False(list.IsScrolling);
        // ScrollPosition is a fraction of all ten items, so .2 stands for item 2.
        Assert.Equal(expected, list.ScrollPosition * 10, .1f);
        var first = list.Children[(int)expected];
        Assert.True(first.Active);
        // Five visible cells are centred around 0, which puts the first at -200. At position 2.5
        // that item is shifted by another half cell, to -250.
        Assert.Equal((expected - (int)expected) * -Cell - 200, first.Position.X, 1f);
    }

    [Fact]
    public void A_swiped_list_coasts_and_stops_at_its_end()
    {
        var list = Show(new() { SnapMode = SnapMode.Item, AutoSize = true, Cellsize = new(Cell) });
        // Released without the pause that Swipe makes, the list keeps its speed. The drag alone
        // covers two items, so reaching at least item 3 proves that it coasts.
        stage.Drag(list.CanvasCenter, list.CanvasCenter - new Vector2(200, 0));
        stage.Release();
        stage.Wait(5);
        Assert.InRange(list.Item, 3, 5);

        stage.Drag(list.CanvasCenter, list.CanvasCenter - new Vector2(900, 0));
        stage.Step(20);
        stage.Release();
        stage.Wait(5);
        // With ten items and five visible, 5 is the last position that leaves no gap, although the
        // drag covered nine.
        Assert.Equal(5, list.Item);
        Assert.Equal(5, list.Children.Count(child => child.Active));
    }

    [Fact]
    public void GotoPage_and_GotoItem_scroll_to_their_target_and_raise_the_finished_event_once()
    {
        var list = Show(new() { SnapMode = SnapMode.Page, AutoSize = true, Cellsize = new(Cell) });
        list.GotoPage(1);
        stage.Wait(4);
        // Pages count from 0, so page 1 starts at item 5. Exactly one page change also shows that
        // displaying the list raised none.
        Assert.Equal((1, 5, 1, 1), (list.Page, list.Item, finishedScrolls, pageChanges));
        Assert.True(itemChanges > 0);
        list.GotoItem(2);
        stage.Wait(4);
        Assert.Equal((0, 2), (list.Page, finishedScrolls));
        // The index counts up from the end, so this relies on destroyed nodes staying in Children
        // for the moment. If they left at once, the loop would skip items and run out of range at
        // i = 5.
        for (var i = 0; i < 7; i++)
            list.Children[^(i + 1)].Destroy();
        stage.Wait(2);
        Assert.Equal((3, 1, 0), (list.ItemCount, list.PageCount, list.Page));
    }

    [Fact]
    public void A_list_starts_at_its_scroll_position_and_GotoItem_does_not_throw_while_it_is_empty()
    {
        // Half of ten items is item 5, set before the list has any children.
        Assert.Equal(5, GetItemAtRest(Show(new() { ScrollPosition = .5f, AutoSize = true, Cellsize = new(Cell) })));

        // Shown without the helper, because the list must still be empty for the first GotoItem.
        var empty = stage.Show(new EndlessSwipeList { AutoSize = true, Cellsize = new(Cell) });
        empty.GotoItem(2);
        for (var i = 0; i < 10; i++)
            empty.Add(new Node { Size = new(Cell) });
        // Gives the list a frame to take in the new items before it is asked to scroll to one.
        stage.Step();
        empty.GotoItem(2);
        Assert.Equal(2, GetItemAtRest(empty));

        int GetItemAtRest(EndlessSwipeList list)
        {
            stage.Wait(4);
            return list.Item;
        }
    }

    [Fact]
    public void Buttons_change_the_page_and_dots_show_the_current_one()
    {
        var list = Show(new() { SnapMode = SnapMode.Page, AutoSize = true, Cellsize = new(Cell) });
        var (left, right) = (new TextButton(ButtonColor.Gold), new TextButton(ButtonColor.Gold));
        var controller = stage.Show(new SwipeListController(list)
        {
            BtnPageLeft = left, BtnPageRight = right, InactivePage = () => new Node(), ActivePage = new Node(),
        });
        stage.Step(2);
        // Ten items make two pages, and on the first there is nothing to the left. After the click
        // the buttons swap their states.
        Assert.Equal((false, true, 2), (left.Active, right.Active, controller.Children[0].Children.Count));
        right.Click();
        stage.Wait(4);
        Assert.Equal((true, false, 25f), (left.Active, right.Active, controller.ActivePage!.Position.X));
        controller.OnMovePageFirst();
        stage.Wait(4);
        Assert.Equal(0, list.Page);
    }

    [Fact]
    public void The_controller_moves_the_list_by_single_items_and_stops_at_the_first_one()
    {
        var list = Show(new() { SnapMode = SnapMode.Item, AutoSize = true, Cellsize = new(Cell) });
        var controller = stage.Show(new SwipeListController(list));
        controller.MoveItem(1);
        stage.Wait(4);
        Assert.Equal(1, list.Item);
        // Item 1 - 5 would be -4. The list isn't endless, so it stops at 0 instead of wrapping.
        controller.MoveItem(-5);
        stage.Wait(4);
        Assert.Equal(0, list.Item);
    }

    [Fact]
    public void Horizontal_drags_scroll_the_list_while_vertical_ones_drag_a_card_out_of_it()
    {
        var target = new DropTarget { Size = new(200), PinnedTo = Anchors.Bottom, BlocksPointer = true };
        stage.Show(target);
        var list = new EndlessSwipeList { SnapMode = SnapMode.Item, AutoSize = true, Cellsize = new(Cell) };
        var (clicks, drops) = (0, 0);
        for (var i = 0; i < 10; i++)
        {
            var card = new ScrollableDragDropItem(() => new Node { Size = new(Cell) }, stage.Root) { Size = new(Cell), AllowHorizontalDrag = false };
            card.EventClicked += _ => clicks++;
            card.EventDropped += _ => drops++;
            list.Add(card);
        }
        stage.Show(list);
        var thirdCard = (ScrollableDragDropItem)list.Children[2];
        stage.Click(thirdCard);
        Assert.Equal((1, 0), (clicks, drops));

        // A sideways drag moves the list.
        Swipe(list, -110);
        // 110 is 1.1 items and snaps to item 1. The press began on a card, yet it counts neither
        // as a click nor as a drop.
        Assert.Equal((1, 0, 1), (clicks, drops, list.Item));

        stage.Drag(thirdCard.CanvasCenter, target.CanvasCenter);
        Assert.NotNull(thirdCard.DragPointer);
        Assert.Equal(["enter"], target.Events);
        stage.Release();
        Assert.Equal((1, 1), (clicks, drops));
        // The target is told of the exit before the drop, so its OnDropped can't rely on the
        // pointer still being registered as inside.
        Assert.Equal(["enter", "exit", "dropped"], target.Events);
        Assert.Null(thirdCard.DragPointer);

        // An item that is released where it was isn't dropped.
        stage.Drag(thirdCard.CanvasCenter, thirdCard.CanvasCenter - new Vector2(0, 150), thirdCard.CanvasCenter);
        // The detour of 150 has already started a drag, even though the pointer is back at its
        // starting point.
        Assert.NotNull(thirdCard.DragPointer);
        stage.Release();
        Assert.Equal((1, 1), (clicks, drops));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_list_stops_following_the_pointer_even_if_the_pressed_card_is_disabled_before_the_release(bool staysActive)
    {
        var list = new EndlessSwipeList { SnapMode = SnapMode.Item, AutoSize = true, Cellsize = new(Cell) };
        for (var i = 0; i < 10; i++)
            list.Add(new ScrollableDragDropItem(() => new Node(), stage.Root) { Size = new(Cell), AllowHorizontalDrag = false });
        stage.Show(list);
        var card = (ScrollableDragDropItem)list.Children[2];
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(110, 0));
        // The card changes while the pointer is still down. The list must notice the release
        // without the card's help, or it would go on scrolling.
        card.EnableDragging = false;
        card.Active = staysActive;
        stage.Release();
        stage.Wait(5);
        Assert.False(list.IsScrolling);
    }

    EndlessSwipeList Show(EndlessSwipeList list)
    {
        for (var i = 0; i < 10; i++)
            list.Add(new Node { Size = new(Cell) });
        list.EventAutoScrollFinished += () => finishedScrolls++;
        list.EventPageChanged += () => pageChanges++;
        list.EventItemChanged += () => itemChanges++;
        return stage.Show(list);
    }

    /// <summary>Pauses before releasing, so that the list doesn't coast.</summary>
    void Swipe(EndlessSwipeList list, float distance)
    {
        // A positive distance pulls the list towards earlier items, a negative one towards later
        // items.
        stage.Drag(list.CanvasCenter, list.CanvasCenter + new Vector2(distance, 0));
        stage.Step(5);
        stage.Release();
        stage.Wait(5);
    }

    sealed class DropTarget : Node, IDropTarget
    {
        public List<string> Events { get; } = [];

        public void OnDropped(DragDropItem item) => Events.Add("dropped");

        public void OnPointerEnter(DragDropItem item) => Events.Add("enter");

        public void OnPointerExit(DragDropItem item) => Events.Add("exit");
    }
}
