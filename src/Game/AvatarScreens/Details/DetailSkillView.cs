/*
 * Shows a skill on a plate, with its level, name, description, values and upgrade button. The
 * constructor builds the layout and registers what follows the view model, while Setup connects
 * the button, which has a view model of its own.
 */
namespace Brindlefog;

/// <summary>The special skill of a minion: what it is called, what it does, its values, and the button that raises it.</summary>
public sealed partial class DetailSkillView : View<DetailSkillView.VM>
{
    readonly SignPlate plate;
    /// <summary>
    /// Assigned inside the object initializer in the constructor, so that the layout can be written
    /// as one tree. The Follow calls use these fields and have to come after it.
    /// </summary>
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
                Content = new Row(16)
                {
                    Padding = new(14, 14, 26, 14),
                    Children =
                    [
                        new Column
                        {
                            Grow = 1,
                            Align = Alignment.Start,
                            Children =
                            [
                                (nameText = new DynamicFont(FontStyle.Title3) { HasOutline = false, Shrinks = true }),
                                (descriptionText = new DynamicFont(FontStyle.DescriptionLight) { FontSize = 28, Grow = 1, Ellipsis = true, Vertical = VerticalAlignment.Top }),
                                new Row(36) { Children = [skillStatListView = new(() => new())] },
                            ],
                        },
                        upgradeButton,
                    ],
                },
            },
        ];
        Follow(vm => ShowSkill(vm.SkillDescription));
        // Hands the whole list of rows over again, so the view model supplies complete rows and
        // not changes.
        Follow(vm => skillStatListView.Setup(vm.StatRowViewModels));
        Follow(vm => plate.Level = vm.LevelText);
    }

    public override void Setup(VM viewModel)
    {
        base.Setup(viewModel);
        upgradeButton.Setup(viewModel.UpgradeButtonViewModel);
    }

    /// <summary>
    /// Name and description are localization keys, not finished texts.
    /// </summary>
    void ShowSkill(SkillDescription skill)
    {
        nameText.SetLocalizationKey(skill.Name);
        descriptionText.SetLocalizationKey(skill.Description);
    }
}
