/*
 * Shows the cheats of its view model as buttons, one row for each group. The constructor builds
 * the fixed part, and Setup fills in languages and buttons once the view model is known. All
 * buttons share one number field, which is read at the moment of the click.
 */
using System.Globalization;

namespace Brindlefog;

/// <summary>A number field, and the buttons of all cheats. It isn't translated, because only developers see it.</summary>
public sealed class CheatsView : Popup<CheatsViewModel>
{
    const float TextSize = Metrics.MinTextSize;

    /// <summary>
    /// Nine digits at most, so that even 999999999 fits into an int.
    /// </summary>
    readonly TextField amount = new(characterLimit: 9) { Text = "100", Width = 260 };
    readonly Column groups = new(10) { Align = Alignment.Stretch };
    readonly ChoiceBox languages = new();

    public CheatsView()
    {
        Frame.Title = "Behind the scenes";
        Content = new Column(18)
        {
            Width = 1300,
            Children =
            [
                new Row(20)
                {
                    Padding = new(60, 0, 0, 0),
                    Children =
                    [
                        new DynamicFont(FontStyle.Description) { Text = "How much, how far:" }, amount,
                        new Node { Grow = 1 },
                        new DynamicFont(FontStyle.Description) { Text = "Language:" }, languages,
                    ],
                },
                groups,
            ],
        };
        // The index refers to the options set in Setup, so Languages must keep its order while the
        // view is open.
        languages.Changed = index => ViewModel.ChangeLanguage(ViewModel.Languages[index]);
    }

    public override void Setup(CheatsViewModel viewModel)
    {
        base.Setup(viewModel);
        languages.Options = viewModel.Languages;
        // An unknown language gives -1, which becomes the first entry. Setting it silently avoids
        // a language change just by opening the view.
        languages.SetWithoutNotify(Math.Max(0, viewModel.Languages.ToList().IndexOf(Localizer.Instance!.CurrentLanguageCode!)));
        // Otherwise a second setup would add every group again.
        groups.DestroyChildren();
        foreach (var group in viewModel.Cheats.GroupBy(cheat => cheat.Group))
        {
            groups.Add(new Row(16)
            {
                Children =
                [
                    new DynamicFont(FontStyle.SubTitle) { Text = group.Key, Width = 130, FontSize = 30 },
                    new WrappingRow(10) { Grow = 1, Justify = Alignment.Start, Children = [.. group.Select(CreateButton)] },
                ],
            });
        }
    }

    TextButton CreateButton(Cheat cheat) => new(ButtonColor.Blue, clicked: () => cheat.Use(Amount)) { Text = cheat.Name, TextSize = TextSize, Height = 68 };

    /// <summary>
    /// An empty or unreadable text counts as 0. Cheats that need more raise it themselves.
    /// </summary>
    int Amount => int.TryParse(amount.Text, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
