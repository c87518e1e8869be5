namespace Gallery;

sealed class MinionResetSkills : MinionSpecials
{
    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindBelow<DetailsSpecialView>().Single().FindBelow<PillowButton>(onlyActive: true).First());
}
