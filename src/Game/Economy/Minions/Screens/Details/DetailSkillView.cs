/*
 * Shows a skill on a plate of fixed height, with a Head for the name, description and button above
 * a row of values. Observers fill in the texts, values and level, while the button gets its own
 * view model in Setup. Two steps adapt to the width: OnUpdate scales the row of values, and Head
 * rearranges its three nodes.
 */
namespace Brindlefog;

/// <summary>The special skill of a minion: name, description, values and upgrade button.</summary>
public sealed partial class DetailSkillView : View<DetailSkillView.VM>
{
    /// <summary>How much wider the plate is than its content.</summary>
    const float WidthOutsideContent = 190;

    readonly IconPlate plate;
    readonly Row values;
    readonly DynamicFont nameText;
    readonly DynamicFont descriptionText;
    readonly ListView<DetailStatRowView, DetailStatRowView.VM> skillStatListView;
    readonly UpgradeButton upgradeButton = new();

    public DetailSkillView()
    {
        Children =
        [
            plate = new IconPlate("special", new(0xff46217a))
            {
                Height = 252,
                Content = new Column
                {
                    Padding = new(14, 8, 26, 8),
                    Children =
                    [
                        new Head(
                            nameText = new DynamicFont(FontStyle.Title3) { HasOutline = false, Shrinks = true },
                            descriptionText = new DynamicFont(FontStyle.DescriptionLight)
                            {
                                FontSize = Metrics.MinTextSize, Wrap = true, Shrinks = true, Vertical = VerticalAlignment.Top,
                            },
                            upgradeButton) { Grow = 1 },
                        (values = new Row(36) { Justify = Alignment.Start, Children = [skillStatListView = new(() => new())] }),
                    ],
                },
            },
        ];
        Observe(vm => ShowSkill(vm.SkillDescription));
        Observe(vm => skillStatListView.Setup(vm.StatRowViewModels));
        Observe(vm => plate.Level = vm.LevelText);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }

    /// <summary>Shrinks the values if they don't fit.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        // Measure includes the current scale, so it is divided out; otherwise each update would
        // build on the last result. A row of natural width 800 at scale .5 measures 400, and 400 /
        // .5 gives 800 again.
        var unscaledWidth = values.Measure().X / values.LayoutScale;
        // On a plate 790 wide, 600 remain for the values, so a row of 800 gets the scale .75. The
        // limit of 1 keeps a short row from being enlarged.
        values.LayoutScale = MathF.Min(1, (plate.Size.X - WidthOutsideContent) / unscaledWidth);
    }

    void ShowSkill(SkillDescription skill)
    {
        nameText.SetLocalizationKey(skill.Name);
        descriptionText.SetLocalizationKey(skill.Description);
    }

    /// <summary>
    /// Places name and description beside the button. In a narrow window the button shrinks, and the description is below it.
    /// </summary>
    sealed class Head : Layout
    {
        const float Narrow = 700, SmallButton = .72f;

        readonly Node name, text, button;

        public Head(Node name, Node text, Node button)
        {
            (this.name, this.text, this.button) = (name, text, button);
            Gap = 16;
            Children = [name, text, button];
        }

        /// <summary>
        /// Asks for no space of its own. Its size comes from Grow, which gives it what the row of
        /// values leaves over in the plate.
        /// </summary>
        protected override Vector2 MeasureChildren(float width) => default;

        protected override void Arrange(Vector2 space)
        {
            var isNarrow = space.X < Narrow;
            // Must be set before Measure, so that the size already includes the scale.
            button.LayoutScale = isNarrow ? SmallButton : 1;
            var size = button.Measure();
            // In a space of 900 with a button 300 wide, 584 remain beside it after the gap of 16.
            var widthBeside = space.X - size.X - Gap;
            var title = name.Measure(widthBeside);
            Put(button, space.X - size.X, isNarrow ? 0 : 6, size);
            Put(name, 0, 0, title with { X = MathF.Min(title.X, widthBeside) });
            // In a wide window a title 40 high puts the description at 36, and in a height of 160
            // it gets the remaining 124. In a narrow one it starts at the button's lower edge and
            // takes the full width.
            var top = isNarrow ? size.Y : title.Y - 4;
            Put(text, 0, top, new(isNarrow ? space.X : widthBeside, space.Y - top));
        }
    }
}
