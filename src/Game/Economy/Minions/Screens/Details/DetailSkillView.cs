namespace Brindlefog;

/// <summary>The special skill of a minion: what it is called, what it does, its values, and the button that raises it.</summary>
public sealed partial class DetailSkillView : View<DetailSkillView.VM>
{
    /// <summary>What the plate needs across beside its content.</summary>
    const float Beside = 190;

    readonly SignPlate plate;
    readonly Row values;
    readonly DynamicFont nameText;
    readonly DynamicFont descriptionText;
    readonly ListView<DetailStatRowView, DetailStatRowView.VM> skillStatListView;
    readonly UpgradeButton upgradeButton = new();

    public DetailSkillView()
    {
        Children =
        [
            plate = new SignPlate("special", new(0xff46217a))
            {
                Height = 252,
                Content = new Column
                {
                    Padding = new(14, 8, 26, 8),
                    Children =
                    [
                        new Row(16)
                        {
                            Grow = 1,
                            Align = Alignment.Start,
                            Children =
                            [
                                new Column(-4)
                                {
                                    Grow = 1,
                                    Align = Alignment.Start,
                                    Children =
                                    [
                                        (nameText = new DynamicFont(FontStyle.Title3) { HasOutline = false, Shrinks = true }),
                                        (descriptionText = new DynamicFont(FontStyle.DescriptionLight) { FontSize = Measures.SmallestText, Wrap = true, Shrinks = true, MaxSize = new(float.PositiveInfinity, 108) }),
                                    ],
                                },
                                new Stack(new(0, 6, 0, 0)) { Children = [upgradeButton] },
                            ],
                        },
                        (values = new Row(36) { Justify = Alignment.Start, Children = [skillStatListView = new(() => new())] }),
                    ],
                },
            },
        ];
        Follow(vm => ShowSkill(vm.SkillDescription));
        Follow(vm => skillStatListView.Setup(vm.StatRowViewModels));
        Follow(vm => plate.Level = vm.LevelText);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }

    /// <summary>In a narrow window many values are written smaller.</summary>
    protected override void OnUpdate()
    {
        base.OnUpdate();
        values.ShownAt = MathF.Min(1, (plate.Size.X - Beside) / (values.Measure().X / values.ShownAt));
    }

    void ShowSkill(SkillDescription skill)
    {
        nameText.SetLocalizationKey(skill.Name);
        descriptionText.SetLocalizationKey(skill.Description);
    }
}
