namespace Brindlefog;

/// <summary>What a trap does, as strong as the raid level asks for.</summary>
public sealed class TrapAction(ActionConfig config, float value) : ConfiguredAction(config)
{
    public override float Value => value;
}
