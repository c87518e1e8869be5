namespace Brindlefog;

/// <summary>Something on the screens to point at. It is searched for until it appears, and then followed.</summary>
abstract class Spot
{
    /// <summary>Its bounds on the canvas, or null while it isn't visible.</summary>
    public abstract Area? Find(Views screens);

    /// <summary>Scrolls it into view.</summary>
    public virtual void Reveal() { }

    /// <summary>Any node of an open screen.</summary>
    public static Spot On(Func<Views, Node?> find) => new NodeSpot(find);

    /// <summary>The first control of a type that fits, on a screen or in a part of one.</summary>
    public static Spot In<TPart, TControl>(Func<TControl, bool>? fits = null) where TPart : Node where TControl : Node =>
        On(screens => Seen<TPart>(screens).Select(part => part.FindBelow<TControl>(onlyActive: true).FirstOrDefault(fits ?? (_ => true))).FirstOrDefault(found => found is not null));

    /// <summary>The button with this text.</summary>
    public static Spot Button<TPart>(string key) where TPart : Node =>
        In<TPart, KitButton>(button => button.FindBelow<LocalizedText>().Any(label => label.Text == Localizer.L(key)));

    /// <summary>Something on the battlefield, before or during a fight.</summary>
    public static Spot OnField(Func<Battlefield, Area?> find) => new FieldSpot(find);

    public static Spot House(MapBuilding building) => new HouseSpot(building);

    /// <summary>All controls of a type on a screen, as one area.</summary>
    public static Spot Around<TPart, TControl>() where TPart : Node where TControl : Node => new WideSpot<TPart, TControl>();

    /// <summary>The first of these that is visible.</summary>
    public static Spot FirstOf(params Spot[] spots) => new AnySpot(spots);

    /// <summary>All visible nodes of a type. Screens that are closing don't count.</summary>
    public static IEnumerable<T> Seen<T>(Views screens) where T : Node =>
        screens.FindBelow<T>(onlyActive: true).Where(IsSeen);

    public static bool IsSeen(Node node)
    {
        for (Node? above = node; above is not null; above = above.Parent)
            if (above is View { Visibility: View.VisibilityState.Invisible } || above is { IsVisible: false } or { Active: false } or { IsDestroyed: true })
                return false;
        return node.IsActive;
    }

    public static Area AreaOf(Node node, Area bounds)
    {
        var (one, other) = (node.LocalToCanvas(bounds.Min), node.LocalToCanvas(bounds.Max));
        return new(Vector2.Min(one, other), Vector2.Max(one, other));
    }

    sealed class NodeSpot(Func<Views, Node?> find) : Spot
    {
        Node? found;

        public override Area? Find(Views screens)
        {
            if (found is null || !IsSeen(found))
                found = find(screens);
            return found is null ? null : AreaOf(found, found.Bounds);
        }

        public override void Reveal()
        {
            if (found is not null)
                found.FindAbove<ScrollArea>()?.ScrollTo(found);
        }
    }

    sealed class FieldSpot(Func<Battlefield, Area?> find) : Spot
    {
        Battlefield? field;

        public override Area? Find(Views screens)
        {
            if (field is null || !IsSeen(field))
                field = Seen<Battlefield>(screens).FirstOrDefault();
            return field is null ? null : find(field);
        }
    }

    sealed class HouseSpot(MapBuilding building) : Spot
    {
        MapBuildingButton? house;

        public override Area? Find(Views screens)
        {
            if (house is null || !IsSeen(house))
                house = Seen<MapBuildingButton>(screens).FirstOrDefault(house => house.Building == building);
            return house is null ? null : AreaOf(house, house.Solid);
        }

        public override void Reveal() => house?.FindAbove<Valley>()?.LookAt(house.Position.X);
    }

    sealed class WideSpot<TPart, TControl> : Spot where TPart : Node where TControl : Node
    {
        public override Area? Find(Views screens)
        {
            Area? whole = null;
            foreach (var part in Seen<TPart>(screens))
                foreach (var control in part.FindBelow<TControl>(onlyActive: true))
                {
                    var area = AreaOf(control, control.Bounds);
                    whole = whole is { } others ? new(Vector2.Min(others.Min, area.Min), Vector2.Max(others.Max, area.Max)) : area;
                }
            return whole;
        }
    }

    sealed class AnySpot(Spot[] spots) : Spot
    {
        Spot? found;

        public override Area? Find(Views screens)
        {
            foreach (var spot in spots)
            {
                if (spot.Find(screens) is not { } area)
                    continue;
                found = spot;
                return area;
            }
            return null;
        }

        public override void Reveal() => found?.Reveal();
    }
}
