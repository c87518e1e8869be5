/*
 * Clicks the first active button of the specials view that MinionSpecials prepares.
 */
namespace Gallery;

sealed class MinionResetSkills : MinionSpecials
{
    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindDescendants<DetailsSpecialView>().Single().FindDescendants<TextButton>(onlyActive: true).First());
}
