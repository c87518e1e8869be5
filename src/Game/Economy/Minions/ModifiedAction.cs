/*
 * Passes the values of one ActionConfig through on each read, without a copy. Subclasses can
 * override only value, range, duration and cooldown; effect type, targets, area, summon and delay
 * stay as configured.
 */
namespace Brindlefog;

/// <summary>Base class of skills that change some of their configured values.</summary>
public abstract class ModifiedAction(ActionConfig config) : IAction
{
    public ActionType EffectType => config.EffectType;

    public virtual float Value => config.Value;

    public virtual float Range => config.Range;

    public virtual float Duration => config.Duration;

    public virtual float Cooldown => config.Cooldown;

    public int Targets => config.Targets;

    public float Area => config.Area;

    public int SummonId => config.SummonId;

    public int SummonEvo => config.SummonEvo;

    public float Delay => config.Delay;
}
