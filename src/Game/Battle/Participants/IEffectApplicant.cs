namespace Brindlefog;

public interface IEffectApplicant
{
    /// <summary>Does nothing if this very instance is already applied.</summary>
    void ApplyEffect(Effect effect);
}
