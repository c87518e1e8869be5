namespace Gallery;

/// <summary>It may be sold, and knows it.</summary>
sealed class ArtefactSale : ArtefactForge
{
    public override void Use(TestStage stage, Node shown) => stage.Click(shown.FindBelow<ArtefactUpgradeView>().Single().FindBelow<UpgradeButton>().First());
}
