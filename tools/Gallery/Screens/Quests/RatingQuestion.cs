/*
 * Shows the rating popup with a rating built from stub callbacks, then picks a star.
 */
namespace Gallery;

sealed class RatingQuestion() : Entry("Screens")
{
    public override Node Create()
    {
        var shell = new SampleShell();
        var rating = new Rating(new(), new(), shell.Views, () => DateTime.UtcNow, () => true, () => true, null, _ => { });
        return shell.Show(shell.Home(), new RatingPopupUI.VM(rating, shell.Views));
    }

    /// <summary>
    /// ElementAt counts from 0, so this is the fourth star; the click goes to its parent node.
    /// </summary>
    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindDescendants<RatingPopupUI>().Single().FindDescendants<StarUI>().ElementAt(3).Parent!);
}
