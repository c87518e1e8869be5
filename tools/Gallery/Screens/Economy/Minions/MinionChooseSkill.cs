namespace Gallery;

/// <summary>One of two skills, and the pointer is on the first.</summary>
sealed class MinionChooseSkill : MinionSpecials
{
    public override void Use(TestStage stage, Node shown)
    {
        stage.Click(shown.FindBelow<SpecialInfoView>().Last().FindBelow<PillowButton>(onlyActive: true).First());
        stage.Wait(.4);
        stage.MovePointer(shown.FindBelow<SpecialInfoSelectionView>().First().CanvasCenter);
    }
}
