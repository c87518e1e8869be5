/*
 * Displays the emblem of a GuildEmblemEditor and passes clicks on the arrows back to it. An arrow
 * calls one of the editor's swap methods, which replaces the emblem with a changed copy; the
 * observer then runs Show, which redraws the emblem, the six selectors and the revert button
 * together. Nothing is stored here besides the controls, so the view model stays the only source
 * of the current choice. Show ends by calling Changed, through which the surrounding form can
 * adapt its own buttons.
 */
namespace Brindlefog;

/// <summary>The emblem on an easel, with selectors for its three parts and its three colours.</summary>
public sealed class GuildEmblemEditorUI : View<GuildEmblemEditor>
{
    readonly Image emblem = new() { Size = new(312) };
    readonly Image form = CreatePartImage(), icon = CreatePartImage(), pattern = CreatePartImage();
    readonly Image baseColor = CreateColorImage(), patternColor = CreateColorImage(), frameColor = CreateColorImage();
    readonly RoundButton revert;

    public GuildEmblemEditorUI()
    {
        Size = new(876, 778);
        Children =
        [
            new Wall { PinnedTo = Anchors.Fill },
            new Image("guild/easel") { Size = new(437, 499) }.At(0, 20),
            emblem.At(62, 52),
            (revert = new RoundButton(ButtonColor.Grey, "revert", () => ViewModel.RevertChanges()).At(330, 400)),
            CreatePartSelector(form, its => its.SwapForm).At(484, 36),
            CreatePartSelector(icon, its => its.SwapIcon).At(484, 196),
            CreatePartSelector(pattern, its => its.SwapPattern).At(484, 356),
            CreateColorSelector(baseColor, "forms/shield", its => its.SwapBaseColor).At(14, 612),
            CreateColorSelector(patternColor, "patterns/quarters", its => its.SwapPatternColor).At(304, 612),
            CreateColorSelector(frameColor, "forms/shield_border", its => its.SwapFrameColor).At(594, 612),
        ];
        Observe(vm => Show(vm.Emblem));
    }

    /// <summary>Called by each <c>Setup</c> and after each change of the emblem.</summary>
    public Action? Changed { get; set; }

    static Image CreatePartImage() => new() { Size = new(104), PinnedTo = Anchors.Center };

    static Image CreateColorImage() => new("guild/paintpot_colour") { PinnedTo = Anchors.Fill };

    void Show(GuildEmblem shown)
    {
        // These are all parts, not just the unlocked ones, so an emblem with a part that the guild
        // hasn't unlocked is still drawn.
        var settings = ViewModel.Settings;
        emblem.Picture = settings.GetPicture(shown);
        form.Picture = Pictures.Get($"emblem/forms/{settings.GetForm(shown.FormId)?.Picture}_border");
        icon.Picture = Pictures.Get($"emblem/icons/{settings.GetIcon(shown.IconId)?.Picture}");
        pattern.Picture = Pictures.Get($"emblem/patterns/{settings.GetPattern(shown.PatternId)?.Picture}");
        // Patterns are previewed in a neutral colour, because their real one is chosen at a paint
        // pot.
        pattern.Tint = Palette.Rim;
        // Every pot has the main shade of its palette, although patterns and frames are drawn in other shades.
        foreach (var (pot, id) in new[] { (baseColor, shown.BaseColorId), (patternColor, shown.PatternColorId), (frameColor, shown.FrameColorId) })
            pot.Tint = SKColor.TryParse(settings.GetColorPalette(id)?.MainColor, out var color) ? color : SKColors.White;
        // CanRevert depends on the emblem, so it is read again here after each change. It stays
        // false for an emblem that started as a random one.
        revert.Active = ViewModel.CanRevert;
        Changed?.Invoke();
        // Skips the bounce while the editor isn't on screen, as in a Setup before it is shown, and
        // while the last bounce still runs, so fast clicks don't pile up.
        if (emblem.IsActiveInTree && !emblem.IsAnimating())
            emblem.PunchScale(.06f, .25);
    }

    /// <summary>
    /// Takes a function that finds the swap method, not the method itself, because the selectors
    /// are built in the constructor, before there is a view model.
    /// </summary>
    Row CreatePartSelector(Image part, Func<GuildEmblemEditor, Action<int>> swap) => new(18)
    {
        Size = new(360, 144),
        Children = [CreateArrow(-1, swap, 88), new Plate { Size = new(144), Children = [part] }, CreateArrow(1, swap, 88)],
    };

    /// <summary>
    /// The small icon on the pot tells which part of the emblem gets the colour.
    /// </summary>
    Row CreateColorSelector(Image color, string icon, Func<GuildEmblemEditor, Action<int>> swap) => new(0)
    {
        Size = new(268, 140),
        Children =
        [
            CreateArrow(-1, swap, RoundButton.Small),
            new Node
            {
                Size = new(112),
                Children =
                [
                    new Image("guild/paintpot") { PinnedTo = Anchors.Fill },
                    color,
                    new Image("emblem/" + icon) { Size = new(46), PinnedTo = Anchors.Center, Position = new(0, -18) },
                ],
            },
            CreateArrow(1, swap, RoundButton.Small),
        ],
    };

    /// <summary>
    /// The view model is looked up at each click, so the arrows also work after another Setup. A
    /// step of 1 turns the left arrow by 180 degrees to point right.
    /// </summary>
    RoundButton CreateArrow(int step, Func<GuildEmblemEditor, Action<int>> swap, float size) =>
        new(ButtonColor.Blue, "arrowleft", () => swap(ViewModel)(step), size) { IconRotation = step > 0 ? 180 : 0 };

    sealed class Wall : Node
    {
        static readonly SKColor upper = new(0xff70425e), lower = new(0xff4a2c4c);

        protected override void OnDraw(DrawContext context)
        {
            // The second box lies 3 units further in on each side and leaves a rim of the first.
            // Its radius is smaller by the same 3, 22 against 19, which keeps the rim even at the
            // corners.
            context.Canvas.DrawOutlinedBox(3, 3, Size.X - 6, Size.Y - 6, 22, lower);
            context.Canvas.DrawGradientBox(6, 6, Size.X - 12, Size.Y - 12, 19, upper, lower);
        }
    }
}
