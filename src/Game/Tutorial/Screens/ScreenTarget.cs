namespace Brindlefog;

/// <summary>Something on the screens to point at. It is searched for until it appears, and then followed.</summary>
abstract class ScreenTarget
{
    /// <summary>Its bounds on the canvas, or null while it isn't visible.</summary>
    public abstract Rect? Find(Views screens);

    /// <summary>Scrolls it into view.</summary>
    public virtual void Reveal() { }

    /// <summary>Any node of an open screen.</summary>
    public static ScreenTarget On(Func<Views, Node?> find) => new NodeTarget(find);

    /// <summary>The first matching control of a type, on a screen or in a part of one.</summary>
    /// <param name="matches">Null for any control of this type.</param>
    public static ScreenTarget In<TPart, TControl>(Func<TControl, bool>? matches = null) where TPart : Node where TControl : Node =>
        On(screens => FindVisible<TPart>(screens)
            .SelectMany(part => part.FindDescendants<TControl>(onlyActive: true))
            .FirstOrDefault(matches ?? (_ => true)));

    /// <summary>The button with this text.</summary>
    public static ScreenTarget Button<TPart>(string key) where TPart : Node =>
        In<TPart, KitButton>(button => button.FindDescendants<LocalizedText>().Any(label => label.Text == Localizer.L(key)));

    /// <summary>Something on the battlefield, before or during a fight.</summary>
    public static ScreenTarget OnField(Func<Battlefield, Rect?> find) => new BattlefieldTarget(find);

    public static ScreenTarget House(MapBuilding building) => new HouseTarget(building);

    /// <summary>All controls of a type on a screen, as one area.</summary>
    public static ScreenTarget Around<TPart, TControl>() where TPart : Node where TControl : Node => new CombinedTarget<TPart, TControl>();

    /// <summary>The first of these that is visible.</summary>
    public static ScreenTarget FirstOf(params ScreenTarget[] targets) => new FirstVisibleTarget(targets);

    /// <summary>All visible nodes of a type. Screens that are closing don't count.</summary>
    public static IEnumerable<T> FindVisible<T>(Views screens) where T : Node =>
        screens.FindDescendants<T>(onlyActive: true).Where(IsSeen);

    public static bool IsSeen(Node node)
    {
        for (Node? current = node; current is not null; current = current.Parent)
            if (current is View { Visibility: View.VisibilityState.Invisible } or { IsVisible: false } or { Active: false } or { IsDestroyed: true })
                return false;
        return node.IsActiveInTree;
    }

    /// <summary>Converts bounds in the coordinates of a node to the canvas.</summary>
    public static Rect AreaOf(Node node, Rect bounds)
    {
        // A mirrored node swaps its corners.
        var (one, other) = (node.LocalToCanvas(bounds.Min), node.LocalToCanvas(bounds.Max));
        return new(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    sealed class NodeTarget(Func<Views, Node?> find) : ScreenTarget
    {
        Node? found;

        public override Rect? Find(Views screens)
        {
            if (found is null || !IsSeen(found))
                found = find(screens);
            return found is null ? null : AreaOf(found, found.Bounds);
        }

        public override void Reveal()
        {
            if (found is not null)
                found.FindAncestor<ScrollArea>()?.ScrollTo(found);
        }
    }

    sealed class BattlefieldTarget(Func<Battlefield, Rect?> find) : ScreenTarget
    {
        Battlefield? field;

        public override Rect? Find(Views screens)
        {
            if (field is null || !IsSeen(field))
                field = FindVisible<Battlefield>(screens).FirstOrDefault();
            return field is null ? null : find(field);
        }
    }

    sealed class HouseTarget(MapBuilding building) : ScreenTarget
    {
        MapBuildingButton? house;

        public override Rect? Find(Views screens)
        {
            if (house is null || !IsSeen(house))
                house = FindVisible<MapBuildingButton>(screens).FirstOrDefault(button => button.Building == building);
            return house is null ? null : AreaOf(house, house.ClickableArea);
        }

        public override void Reveal() => house?.FindAncestor<Valley>()?.ScrollTo(house.Position.X);
    }

    sealed class CombinedTarget<TPart, TControl> : ScreenTarget where TPart : Node where TControl : Node
    {
        public override Rect? Find(Views screens)
        {
            Rect? bounds = null;
            foreach (var part in FindVisible<TPart>(screens))
                foreach (var control in part.FindDescendants<TControl>(onlyActive: true))
                {
                    var area = AreaOf(control, control.Bounds);
                    bounds = bounds is { } previous ? new(Vector2.Min(previous.Min, area.Min), Vector2.Max(previous.Max, area.Max)) : area;
                }
            return bounds;
        }
    }

    sealed class FirstVisibleTarget(ScreenTarget[] targets) : ScreenTarget
    {
        ScreenTarget? found;

        public override Rect? Find(Views screens)
        {
            foreach (var target in targets)
            {
                if (target.Find(screens) is not { } area)
                    continue;
                found = target;
                return area;
            }
            return null;
        }

        public override void Reveal() => found?.Reveal();
    }
}
