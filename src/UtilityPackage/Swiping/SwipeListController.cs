namespace Brindlefog.Utilities;

/// <summary>Buttons that turn the pages of a list, and a row with one dot for each page.</summary>
public sealed class SwipeListController : Node
{
    readonly Node inactivePages = new();
    readonly EndlessSwipeList initialList;
    EndlessSwipeList? currentList;
    bool mustUpdate;

    public SwipeListController(EndlessSwipeList swipeList)
    {
        initialList = swipeList;
        Add(inactivePages);
        ChangeList(swipeList);
    }

    public enum SLScrollMode { Page = 0, Item = 1 }

    /// <summary>Creates the dot of a page; null for no dots.</summary>
    public Func<Node>? InactivePage { get; init; }

    /// <summary>Placed over the dot of the current page.</summary>
    public Node? ActivePage
    {
        get;
        init
        {
            field = value;
            Add(value);
        }
    }

    public int DotDistance { get; init; } = 50;

    public SLScrollMode ScrollMode { get; init; }

    /// <summary>Whether a button that leads nowhere is hidden. Otherwise it is disabled.</summary>
    public bool RemoveInactiveButtons { get; init; } = true;

    /// <summary>The same for the buttons to the first and the last page.</summary>
    public bool RemoveInactiveMinMaxButtons { get; init; } = true;

    /// <summary>Whether the containers of the left and the right button are hidden if all items fit on one page.</summary>
    public bool RemoveInactiveButtonContainers { get; init; }

    public Button? BtnPageLeft { get; init => field = Bind(value, OnMovePageLeft); }

    public Button? BtnPageRight { get; init => field = Bind(value, OnMovePageRight); }

    public Button? BtnPageFirst { get; init => field = Bind(value, OnMovePageFirst); }

    public Button? BtnPageLast { get; init => field = Bind(value, OnMovePageLast); }

    public Node? BtnPageLeftContainer { get; init; }

    public Node? BtnPageRightContainer { get; init; }

    EndlessSwipeList List => currentList!;

    bool ScrollsByItem => ScrollMode == SLScrollMode.Item;

    int Current => ScrollsByItem ? List.Item : List.Page;

    public void ChangeList(EndlessSwipeList swipeList)
    {
        currentList?.EventChildcountChanged -= OnSwipelistItemsChanged;
        currentList = swipeList;
        currentList.EventChildcountChanged += OnSwipelistItemsChanged;
        UpdateController();
    }

    /// <summary>Creates the dots again at the end of the frame.</summary>
    public void UpdateController() => mustUpdate = true;

    public void OnMovePageFirst() => Goto(0);

    public void OnMovePageLeft() => MovePage(-1);

    public void OnMovePageRight() => MovePage(1);

    public void OnMovePageLast() => Goto(Count - 1);

    public void MovePage(int dir) => Goto(ValidateDirection(Current, dir, Count));

    /// <summary>Moves by this many items, even if the buttons turn pages.</summary>
    public void MoveItem(int dir) => List.GotoItem(ValidateDirection(List.Item, dir, List.ItemCount));

    protected override void OnLateUpdate()
    {
        RefreshButtons();
        ActivePage?.Position = new(DotDistance * (List.Page - .5f * (List.PageCount - 1)), 0);
        if (!mustUpdate)
            return;
        mustUpdate = false;
        UpdatePagemarkers();
    }

    protected override void OnDestroyed() => currentList?.EventChildcountChanged -= OnSwipelistItemsChanged;

    int Count => ScrollsByItem ? List.ItemCount : List.PageCount;

    /// <summary>
    /// The index to go to. Only an endless list continues beyond its ends. The first list decides, even after <see cref="ChangeList"/>.
    /// </summary>
    int ValidateDirection(int current, int direction, int max) =>
        initialList.Endless ? current + direction : Math.Clamp(current + direction, 0, max - 1);

    /// <summary>A button without a parent is added here.</summary>
    Button? Bind(Button? button, Action clicked)
    {
        button?.Clicked += clicked;
        if (button is { Parent: null })
            Add(button);
        return button;
    }

    static void UpdateButton(Button? button, bool canMove, bool hidesInactive)
    {
        button?.IsEnabled = canMove;
        button?.Active = canMove || !hidesInactive;
    }

    void OnSwipelistItemsChanged(EndlessSwipeList list) => UpdateController();

    void Goto(int index)
    {
        if (ScrollsByItem)
            List.GotoItem(index);
        else
            List.GotoPage(index);
    }

    void RefreshButtons()
    {
        // An endless list always continues, so its buttons stay as they are.
        if (List.Endless)
            return;
        var hasNext = ScrollsByItem ? List.Item < List.ItemCount - List.ItemsPerPage : List.Page < List.PageCount - 1;
        UpdateButton(BtnPageLeft, Current > 0, RemoveInactiveButtons);
        UpdateButton(BtnPageRight, hasNext, RemoveInactiveButtons);
        UpdateButton(BtnPageFirst, Current > 0, RemoveInactiveMinMaxButtons);
        UpdateButton(BtnPageLast, hasNext, RemoveInactiveMinMaxButtons);
        var needsContainers = List.ItemsPerPage < List.ItemCount || !RemoveInactiveButtonContainers;
        BtnPageLeftContainer?.Active = needsContainers;
        BtnPageRightContainer?.Active = needsContainers;
    }

    void UpdatePagemarkers()
    {
        if (InactivePage is null)
            return;
        inactivePages.DestroyChildren();
        for (var i = 0; i < List.PageCount; i++)
        {
            var dot = InactivePage();
            dot.PinnedTo = Anchors.Center;
            dot.Position = new(DotDistance * (i - .5f * (List.PageCount - 1)), 0);
            inactivePages.Add(dot);
        }
    }
}
