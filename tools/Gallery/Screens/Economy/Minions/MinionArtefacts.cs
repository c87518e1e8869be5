namespace Gallery;

/// <summary>The artefacts of a minion and those that it could wear, while one is dragged.</summary>
sealed class MinionArtefacts() : Entry("Screens")
{
    public override Node Create() => MinionDetail.Show(avatar => avatar.Artefacts.Any() || avatar.IsRecruitable, AvatarDetailedView.Tab.Artefacts);

    public override void Use(TestStage stage, Node shown)
    {
        var card = shown.FindBelow<ArmouryView>().Single().FindBelow<ArmouryArtefactListItemView>().ElementAt(2);
        var slot = shown.FindBelow<AvatarArtefactSlotView>().First();
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), slot.CanvasCenter + new Vector2(120, 0));
    }
}
