namespace Gallery;

/// <summary>The artefacts of a minion and those that it could wear, while one is dragged.</summary>
sealed class MinionArtefacts() : Entry("Screens")
{
    public override Node Create() => MinionDetail.Show(avatar => avatar.Artefacts.Any() || avatar.IsRecruitable, AvatarDetailedView.Tab.Artefacts);

    public override void Use(TestStage stage, Node shown)
    {
        var card = shown.FindDescendants<ArmouryView>().Single().FindDescendants<ArmouryArtefactListItemView>().ElementAt(2);
        var slot = shown.FindDescendants<AvatarArtefactSlotView>().First();
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), slot.CanvasCenter + new Vector2(120, 0));
    }
}
