namespace Brindlefog;

/// <summary>The skill of a trap, with its strength at a raid level.</summary>
public sealed class TrapAction(ActionConfig config, float value) : ModifiedAction(config)
{
    public override float Value => value;
}
