/*
 * Sends pointer input to units in a world view and checks which click, hover, drag and drop events
 * come out, and in which order. A unit is a node of size one with a single behaviour as its child,
 * placed in world coordinates by AddUnit. Handlers and recorders write to one shared list, so the
 * order across dragged units and drop targets can be compared as a whole.
 */
namespace Brindlefog.Tests;

public sealed class WorldInputTests : IDisposable
{
    readonly TestStage stage = new();
    readonly WorldView world;
    readonly List<string> events = [];

    public WorldInputTests() => world = stage.Show(new WorldView { VisibleSize = new(16, 9) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void Only_clicks_that_last_long_enough_and_hit_no_popup_reach_a_unit()
    {
        var click = new Click2D { MinClickDuration = .5 };
        click.OnClick += _ => events.Add("click");
        var unit = AddUnit(new(0, 0), click);
        // Shorter than MinClickDuration, so it must not count. The press held for 0.6 seconds
        // does.
        stage.Click(unit);
        Assert.Empty(events);
        stage.Press(unit);
        stage.Wait(.6);
        stage.Release();
        Assert.Equal(["click"], events);

        stage.Show(new Node { Size = new(500), BlocksPointer = true });
        // The unit lies at the world's origin, which is this point of the stage. The press is long
        // enough, so only the node in front can keep the click away.
        stage.Press(new Vector2(960, 540));
        stage.Wait(.6);
        stage.Release();
        Assert.Equal(["click"], events);
    }

    [Fact]
    public void Dragging_a_unit_to_a_cell_raises_all_events_in_order()
    {
        var drag = new Drag2D();
        drag.AddHoverBehaviour(new EventRecorder(events));
        drag.AddDragBehaviour(new EventRecorder(events));
        var unit = AddUnit(new(-4, 0), drag);
        drag.OnDrag += _ =>
        {
            // The unit follows the pointer and lies in front of the cell. If it still took the
            // pointer, the cell would never notice it.
            unit.IgnoresPointer = true;
            unit.Position = drag.PointerPosition;
        };
        var drop = new Drop2D();
        drop.AddDropBehaviour(new EventRecorder(events));
        drop.OnDrop += _ => events.Add("drop");
        var cell = AddUnit(new(4, 1), drop);
        unit.MoveToFront();

        // Passes over the cell with nothing picked up. The expected list starts with the hover, so
        // the cell must stay silent here.
        stage.MovePointer(cell);
        stage.MovePointer(unit);
        stage.Drag(unit, cell);
        stage.Step();
        // The cell receives the drop before the unit hears that the drag has ended, and is left
        // last.
        Assert.Equal(["hover", "leave", "pick up", "enter", "drop", "let go", "exit"], events);
        Assert.Equal(0, Vector2.Distance(new(4, 1), unit.Position), .01f);
    }

    [Fact]
    public void A_unit_dragged_and_released_within_one_frame_is_dropped_where_the_pointer_ends()
    {
        var unit = AddUnit(new(-4, 0), new Drag2D());
        foreach (var (name, x) in (ReadOnlySpan<(string, float)>)[("near", 0), ("far", 4)])
        {
            var drop = new Drop2D();
            drop.OnEnter += _ => events.Add($"enter {name}");
            drop.OnExit += _ => events.Add($"exit {name}");
            drop.OnDrop += _ => events.Add($"drop {name}");
            AddUnit(new(x, 0), drop);
        }
        stage.Press(unit);
        stage.SendInput(new PointerMoved(GetWindowPosition(0)));
        // Movement and release arrive together, so the target has to be found again at the
        // release. Otherwise the unit would drop on the near one, where the previous frame left
        // it.
        stage.SendInput(new PointerMoved(GetWindowPosition(4)), new PointerUp(GetWindowPosition(4), PointerButton.Left));
        // Nothing moves the unit in this test, so it can be picked up at its old place. This time
        // the pointer jumps straight to the far target and the near one gets no event.
        stage.Press(unit);
        stage.SendInput(new PointerMoved(GetWindowPosition(4)), new PointerUp(GetWindowPosition(4), PointerButton.Left));
        Assert.Equal(
            ["enter near", "exit near", "enter far", "drop far", "exit far", "enter far", "drop far", "exit far"],
            events);

        // Turns a world position into the window coordinates that raw input events carry.
        Vector2 GetWindowPosition(float x) => stage.Stage.ToWindow(world.ChildToCanvas(new(x, 0)));
    }

    [Fact]
    public void Deactivating_a_dragged_unit_ends_the_drag_once()
    {
        var drag = new Drag2D();
        drag.OnEndDrag += _ => events.Add("let go");
        var unit = AddUnit(new(0, 0), drag);
        stage.Drag(new(960, 540), new Vector2(1100, 540));
        // Dragging between two points leaves the button pressed, so the unit is deactivated in the
        // middle of the drag. The release afterwards must not end it a second time.
        Assert.True(drag.IsDragging);
        unit.Active = false;
        stage.Release();
        Assert.Equal(["let go"], events);
    }

    Node AddUnit(Vector2 position, Behaviour behaviour)
    {
        var item = new Node { Size = Vector2.One, Position = position, Children = [behaviour] };
        world.Add(item);
        // Lets the stage process the new node before a test sends input to it.
        stage.Step();
        return item;
    }

    sealed class EventRecorder(List<string> events) : Drag2D.IDragBehaviour, Drag2D.IHoverBehaviour, Drop2D.IDropBehaviour
    {
        public void OnBeginDrag(Drag2D item) => events.Add("pick up");

        /// <summary>
        /// Leaves no entry, so the expected lists do not depend on how many movements a drag
        /// consists of.
        /// </summary>
        public void OnDrag(Drag2D item) { }

        public void OnEndDrag(Drag2D item) => events.Add("let go");

        public void OnHoverEnter(Drag2D item) => events.Add("hover");

        public void OnHoverExit(Drag2D item) => events.Add("leave");

        public void OnEnter() => events.Add("enter");

        public void OnExit() => events.Add("exit");
    }
}
