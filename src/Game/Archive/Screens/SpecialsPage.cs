/*
 * Builds one titled section for each evolution with two skill views side by side, and Show passes
 * each skill to the view at the same index.
 */
namespace Brindlefog;

/// <summary>The page with the skills that each evolution offers, two to choose from.</summary>
sealed class SpecialsPage : Column
{
    const int Evolutions = 2;
    const float SectionHeight = 348;

    /// <summary>
    /// Ordered in pairs: section i takes views 2 * i and 2 * i + 1, so section 1 has views 2 and 3,
    /// both for evolution 2.
    /// </summary>
    readonly SpecialInfoArchivView[] skillViews = [new(evolution: 1), new(evolution: 1), new(evolution: 2), new(evolution: 2)];

    public SpecialsPage() : base(8)
    {
        Justify = Alignment.Start;
        for (var i = 0; i < Evolutions; i++)
        {
            if (i > 0)
                Add(new StatsPage.Rule());
            var title = new DynamicFont(FontStyle.DescriptionDarkBlue) { FontSize = 40, Color = StatsPage.Plum, Horizontal = HorizontalAlignment.Left };
            title.SetLocalizationKey(LC.AVATARS_EVOLUTION_TITLE, i + 1);
            Add(new Column(-8)
            {
                MinSize = new(0, SectionHeight),
                Justify = Alignment.Start,
                Align = Alignment.Stretch,
                Children = [title, new Row(28) { Align = Alignment.Start, Children = [skillViews[2 * i], skillViews[2 * i + 1]] }],
            });
        }
    }

    /// <param name="skills">Two for each evolution, null for locked ones.</param>
    public void Show(IReadOnlyList<SkillDescription?> skills)
    {
        // The list needs an entry for each view, in the same order; a shorter one throws.
        for (var i = 0; i < skillViews.Length; i++)
            skillViews[i].Show(skills[i]);
    }
}
