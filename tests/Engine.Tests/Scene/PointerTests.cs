/*
 * Checks which node receives clicks, drags, drops, hover and wheel events, and how a press ends
 * when something interrupts it. Listener builds nodes whose handlers write to the shared list
 * events, TestStage turns canvas positions into input and runs frames, and Expect compares the
 * list and empties it. The stage's canvas is 1920 x 1080, so nodes without a position are centred
 * on (960, 540) and those shown later lie in front.
 */
namespace Engine.Tests;

public class PointerTests : IDisposable
{
    readonly TestStage stage = new();
    readonly List<string> events = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void The_topmost_node_gets_the_click_or_else_its_parent_but_never_a_node_behind_it()
    {
        // Listens for drags only, so a click on it has to pass up to the button.
        var icon = Listener("icon", drag: true);
        icon.Size = new(40, 40);
        var button = Listener("button", click: true);
        button.Add(icon);
        var panel = new Node { Size = new(400, 400), BlocksPointer = true, Children = [button] };
        var below = Listener("below", click: true);
        below.Size = new(800, 800);
        stage.Show(below);
        stage.Show(panel);

        stage.Click(icon);
        Expect("button click");
        // The icon reaches 20 units from the centre and the button 50, so this point hits the
        // button itself.
        stage.Click(button.LocalToCanvas(new(40, 0)));
        Expect("button click");
        // Still on the panel, which has no click handler but blocks the pointer, so the node below
        // gets nothing. At 300 the point is outside the panel, whose half width is 200, and the
        // node below is reached.
        stage.Click(panel.LocalToCanvas(new(150, 150)));
        Expect();
        stage.Click(panel.LocalToCanvas(new(300, 0)));
        Expect("below click");
    }

    [Fact]
    public void Clicks_go_to_the_node_that_is_drawn_in_front()
    {
        // The list belongs to the popup, so it is in front despite its lower ZIndex.
        var list = Listener("list", click: true);
        list.ZIndex = 10;
        var popup = Listener("popup", click: true);
        popup.ZIndex = 3000;
        popup.Add(list);
        var screen = Listener("screen", click: true);
        // Shown before the screen, so without its ZIndex the popup would be covered.
        stage.Show(popup);
        stage.Show(screen);
        (list.Size, popup.Size, screen.Size) = (new(50, 50), new(100, 100), new(200, 200));

        // The half widths are 25, 50 and 100, so offsets of 0, 40 and 90 each hit one node that
        // the nodes in front leave uncovered.
        stage.Click(new Vector2(960, 540));
        stage.Click(new Vector2(960 + 40, 540));
        stage.Click(new Vector2(960 + 90, 540));
        Expect("list click", "popup click", "screen click");
    }

    [Fact]
    public void A_declined_drag_is_passed_to_the_parent()
    {
        var card = Listener("card", click: true, drag: true);
        // The card keeps sideways drags and declines the others, as a card in a scrolling list
        // would.
        card.Pointer.BeginDrag += e =>
        {
            if (Math.Abs(e.Delta.Y) > Math.Abs(e.Delta.X))
                e.Decline();
        };
        var list = Listener("list", drag: true);
        list.Size = new(500, 500);
        list.Add(card);
        stage.Show(list);
        var start = card.CanvasPosition;

        stage.Drag(start, start + new Vector2(0, 12));
        stage.Release();
        // After declining, the card hears nothing more of this drag: no end and no click.
        Expect("card begins", "list begins", "list drags", "list ends");
        stage.Drag(start, start + new Vector2(12, 0));
        stage.Release();
        Expect("card begins", "card drags", "card ends");
        // A movement of 6 is too short to begin a drag and remains a click, while the 12 used
        // above are enough.
        stage.Drag(start, start + new Vector2(6, 0));
        stage.Release();
        Expect("card click");
    }

    [Fact]
    public void Drop_is_raised_before_EndDrag()
    {
        var card = Listener("card", drag: true);
        card.Position = new(-300, 0);
        var slot = Listener("slot");
        slot.Pointer.Drop += e => events.Add($"slot gets {e.Dragged}");
        stage.Show(slot);
        stage.Show(card);
        // The card is in front and follows the pointer. Unless it ignores the pointer, it would
        // itself be the node under it at the release, and the slot would not be found.
        card.Pointer.BeginDrag += _ => card.IgnoresPointer = true;
        card.Pointer.Drag += e => card.Position += e.Delta;
        stage.Drag(card, slot);
        Assert.Equal(["slot gets card", "card ends"], events[^2..]);
    }

    /// <summary>
    /// Each text selects a case of the switch in the test. The last one is handled by default, so a
    /// new text without a case of its own would test destruction again.
    /// </summary>
    public static TheoryData<string> Ends => ["the window loses the pointer", "the node is deactivated", "the screen starts to close", "the node is destroyed"];

    [Theory]
    [MemberData(nameof(Ends))]
    public void A_cancelled_drag_causes_no_click(string reason)
    {
        var card = Listener("card", click: true, drag: true);
        // Up is raised for a cancelled press too; IsCanceled tells the two apart.
        card.Pointer.Up += e => events.Add(e.IsCanceled ? "card cancelled" : "card up");
        var screen = new Node { Size = new(500, 500), Children = [card] };
        stage.Show(screen);
        // Moves far enough to start a drag but does not release, so the interruption meets a drag
        // in progress.
        stage.Drag(card.CanvasPosition, card.CanvasPosition + new Vector2(20, 0));
        events.Clear();
        switch (reason)
        {
            case "the window loses the pointer":
                stage.SendInput(new PointerCanceled());
                break;
            case "the node is deactivated":
                card.Active = false;
                break;
            case "the screen starts to close":
                // Set on the parent, not on the card: the pointer must be taken from a pressed
                // node when an ancestor stops accepting it.
                screen.IgnoresPointer = true;
                break;
            default:
                card.Destroy();
                break;
        }
        stage.Step();
        Expect("card ends", "card cancelled");
        // The real release comes after the press was already ended, so it must not raise a second
        // Up or a click.
        stage.Release();
        Expect();
        Assert.Null(stage.Stage.Pointer.Pressed);
    }

    [Fact]
    public void A_closing_screen_ignores_further_clicks_of_the_same_frame()
    {
        var button = Listener("buy", click: true);
        stage.Show(button);
        button.Pointer.Click += _ => button.IgnoresPointer = true;
        var position = stage.Stage.ToWindow(button.CanvasPosition);
        // All four events arrive in one frame, so the second press has to notice the flag set by
        // the first click at once and not only in the next frame.
        stage.SendInput(
            new PointerDown(position, PointerButton.Left), new PointerUp(position, PointerButton.Left),
            new PointerDown(position, PointerButton.Left, 2), new PointerUp(position, PointerButton.Left));
        Expect("buy click");
    }

    [Fact]
    public void A_double_click_does_not_click_what_its_first_click_has_opened()
    {
        // Shown last and in the same place as the button, so once active it lies under the pointer
        // for the second click.
        var question = Listener("yes", click: true);
        question.Active = false;
        var button = Listener("delete", click: true);
        button.Pointer.Click += _ => question.Active = true;
        stage.Show(button);
        stage.Show(question);

        // The argument is the click count reported with the press. Count 1 opens the question,
        // count 2 belongs to the same double click and is dropped, and count 3 is accepted.
        Click(1);
        Click(2);
        Expect("delete click");
        Click(3);
        Expect("yes click");

        void Click(int clicks)
        {
            stage.Press(new Vector2(960, 540), clicks);
            stage.Release();
        }
    }

    /// <summary>Clicks made while a slow screen opens arrive late and must not press anything on it.</summary>
    [Fact]
    public void A_new_screen_ignores_clicks_made_before_it_was_drawn()
    {
        var screen = Listener("buy", click: true);
        screen.Active = false;
        var button = Listener("open", click: true);
        button.Pointer.Click += _ =>
        {
            screen.Active = true;
            stage.Stage.Pointer.IgnoreEarlierPresses(screen);
        };
        stage.Show(button);
        stage.Show(screen);
        var middle = stage.Stage.ToWindow(new Vector2(960, 540));
        stage.Click(new Vector2(960, 540));
        InputEvent[] click = [new PointerDown(middle, PointerButton.Left), new PointerUp(middle, PointerButton.Left)];
        // Both clicks come in the first input after the screen opened and are dropped. The same
        // click sent once more is accepted, so the block ends by itself.
        stage.SendInput([.. click, .. click]);
        Expect("open click");
        stage.SendInput(click);
        Expect("buy click");
    }

    [Fact]
    public void Every_Enter_event_is_followed_by_one_Exit_event()
    {
        var node = Listener("node");
        node.Pointer.Enter += _ => events.Add("enter");
        node.Pointer.Exit += _ => events.Add("exit");
        stage.Show(node);
        stage.MovePointer(node);
        // The pointer rests on the node for three more frames, which must not raise Enter again.
        stage.Step(3);
        Expect("enter");
        stage.SendInput(new PointerExited());
        stage.Step(3);
        Expect("exit");
        stage.MovePointer(node);
        // The node disappears under a resting pointer, so Exit has to come without any pointer
        // movement.
        node.IsVisible = false;
        stage.Step(3);
        Expect("enter", "exit");
    }

    [Fact]
    public void A_declined_wheel_event_is_passed_to_the_parent()
    {
        var inner = Listener("inner");
        inner.Pointer.Wheel += e =>
        {
            events.Add("inner");
            // Declining passes the event on with its delta intact, so the outer node still sees 2.
            e.Decline();
        };
        var outer = Listener("outer");
        outer.Add(inner);
        outer.Pointer.Wheel += e => events.Add($"outer {e.WheelDelta.Y}");
        stage.Show(outer);
        stage.TurnWheel(inner, 2);
        Expect("inner", "outer 2");
    }

    [Fact]
    public void A_clipped_child_cannot_be_clicked_outside_its_parent()
    {
        var child = Listener("child", click: true);
        child.Size = new(300, 50);
        stage.Show(new Node { Size = new(100, 100), ClipsChildren = true, Children = [child] });
        // The child reaches 150 units from the centre, but its clipping parent only 50. An offset
        // of 100 is inside the child and yet cut off; 40 is inside both.
        stage.Click(new Vector2(960 + 100, 540));
        Expect();
        stage.Click(new Vector2(960 + 40, 540));
        Expect("child click");
    }

    /// <summary>
    /// Handlers are attached only for what is asked, because their presence decides which node a
    /// click or drag goes to. Further handlers are added by the tests.
    /// </summary>
    Node Listener(string name, bool click = false, bool drag = false)
    {
        var node = new Node { Name = name, Size = new(100, 100) };
        if (click)
            node.Pointer.Click += _ => events.Add($"{name} click");
        if (drag)
        {
            node.Pointer.BeginDrag += _ => events.Add($"{name} begins");
            node.Pointer.Drag += _ =>
            {
                // Merges consecutive drag entries into one, so that the expected lists do not
                // depend on how many events a movement is split into.
                if (events is not [.., var last] || last != $"{name} drags")
                    events.Add($"{name} drags");
            };
            node.Pointer.EndDrag += _ => events.Add($"{name} ends");
        }
        return node;
    }

    void Expect(params string[] expected)
    {
        Assert.Equal(expected, events);
        events.Clear();
    }
}
