namespace Gallery;

/// <summary>Asks whether to sell the artefact.</summary>
sealed class ArtefactSale : ArtefactForge
{
    public override void Use(TestStage stage, Node shown) =>
        stage.Click(shown.FindDescendants<ArtefactUpgradeView>().Single().FindDescendants<UpgradeButton>().First());
}
