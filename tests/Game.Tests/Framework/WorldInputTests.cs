namespace Brindlefog.Tests;

public sealed class WorldInputTests : IDisposable
{
    readonly TestStage stage = new();
    readonly WorldView world;
    readonly List<string> heard = [];

    public WorldInputTests() => world = stage.Show(new WorldView { VisibleSize = new(16, 9) });

    public void Dispose() => stage.Dispose();

    [Fact]
    public void A_click_on_a_popup_does_not_reach_the_unit_behind_it()
    {
        var click = new Click2D { MinClickDuration = .5 };
        click.OnClick += _ => heard.Add("click");
        var unit = Place(new(0, 0), click);
        stage.Click(unit);
        Assert.Empty(heard);
        stage.Press(unit);
        stage.Wait(.6);
        stage.Release();
        Assert.Equal(["click"], heard);

        stage.Show(new Node { Size = new(500), BlocksPointer = true });
        stage.Press(new Vector2(960, 540));
        stage.Wait(.6);
        stage.Release();
        Assert.Equal(["click"], heard);
    }

    [Fact]
    public void Dragging_a_unit_to_a_cell_raises_all_events_in_order()
    {
        var drag = new Drag2D();
        drag.AddHoverBehaviour(new Notes(heard));
        drag.AddDragBehaviour(new Notes(heard));
        var unit = Place(new(-4, 0), drag);
        drag.OnDrag += _ =>
        {
            unit.IgnoresPointer = true;
            unit.Position = drag.PointerPosition;
        };
        var drop = new Drop2D();
        drop.AddDropBehaviour(new Notes(heard));
        drop.OnDrop += _ => heard.Add("drop");
        var cell = Place(new(4, 1), drop);
        unit.MoveToFront();

        stage.MovePointer(cell);
        stage.MovePointer(unit);
        stage.Drag(unit, cell);
        stage.Step();
        Assert.Equal(["hover", "leave", "pick up", "enter", "drop", "let go", "exit"], heard);
        Assert.Equal(0, Vector2.Distance(new(4, 1), unit.Position), .01f);
    }

    [Fact]
    public void A_unit_dragged_and_released_within_one_frame_is_dropped_where_the_pointer_ends()
    {
        var unit = Place(new(-4, 0), new Drag2D());
        foreach (var (name, x) in (ReadOnlySpan<(string, float)>)[("near", 0), ("far", 4)])
        {
            var drop = new Drop2D();
            drop.OnEnter += _ => heard.Add($"enter {name}");
            drop.OnExit += _ => heard.Add($"exit {name}");
            drop.OnDrop += _ => heard.Add($"drop {name}");
            Place(new(x, 0), drop);
        }
        stage.Press(unit);
        stage.SendInput(new PointerMoved(At(0)));
        stage.SendInput(new PointerMoved(At(4)), new PointerUp(At(4), PointerButton.Left));
        stage.Press(unit);
        stage.SendInput(new PointerMoved(At(4)), new PointerUp(At(4), PointerButton.Left));
        Assert.Equal(
            ["enter near", "exit near", "enter far", "drop far", "exit far", "enter far", "drop far", "exit far"],
            heard);

        Vector2 At(float x) => stage.Stage.ToWindow(world.ChildToCanvas(new(x, 0)));
    }

    [Fact]
    public void Deactivating_a_dragged_unit_ends_the_drag_once()
    {
        var drag = new Drag2D();
        drag.OnEndDrag += _ => heard.Add("let go");
        var unit = Place(new(0, 0), drag);
        stage.Drag(new(960, 540), new Vector2(1100, 540));
        Assert.True(drag.IsDragging);
        unit.Active = false;
        stage.Release();
        Assert.Equal(["let go"], heard);
    }

    Node Place(Vector2 position, Behaviour behaviour)
    {
        var thing = new Node { Size = Vector2.One, Position = position, Children = [behaviour] };
        world.Add(thing);
        stage.Step();
        return thing;
    }

    sealed class Notes(List<string> heard) : Drag2D.IDragBehaviour, Drag2D.IHoverBehaviour, Drop2D.IDropBehaviour
    {
        public void OnBeginDrag(Drag2D thing) => heard.Add("pick up");

        public void OnDrag(Drag2D thing) { }

        public void OnEndDrag(Drag2D thing) => heard.Add("let go");

        public void OnHoverEnter(Drag2D thing) => heard.Add("hover");

        public void OnHoverExit(Drag2D thing) => heard.Add("leave");

        public void OnEnter() => heard.Add("enter");

        public void OnExit() => heard.Add("exit");
    }
}
