namespace Gallery;

/// <summary>An empty squad, while the first minion is dragged to it.</summary>
sealed class TrainerEmptySquad() : Entry("Screens")
{
    public override Node Create() => Trainer.Show(members: 0);

    public override void Use(TestStage stage, Node shown)
    {
        stage.Wait(.4);
        var card = shown.FindDescendants<AvatarTrainerSmallListItemView>().First();
        stage.Drag(card.CanvasCenter, card.CanvasCenter - new Vector2(60, 0), new(560, 300));
    }
}
