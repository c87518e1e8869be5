namespace Gallery;

/// <summary>One click brings the whole squad back to what it could do before.</summary>
sealed class TrainerAfterReset() : Entry("Screens")
{
    public override Node Create() => Trainer.Show(members: 9, hasStartedOver: true);
}
