namespace Gallery;

/// <summary>A choice of two skills with the longest texts, and the pointer on the first.</summary>
sealed class MinionChooseSkill : MinionSpecials
{
    protected override bool Fits(IAvatar avatar)
    {
        if (avatar.Name != "Granny Gnash")
            return false;
        avatar.Evolve(2 - avatar.EvolutionLevel);
        return true;
    }

    public override void Use(TestStage stage, Node shown)
    {
        stage.Click(shown.FindDescendants<SpecialInfoView>().Last().FindDescendants<TextButton>(onlyActive: true).First());
        stage.Wait(.4);
        stage.MovePointer(shown.FindDescendants<SpecialInfoSelectionView>().First().CanvasCenter);
    }
}
