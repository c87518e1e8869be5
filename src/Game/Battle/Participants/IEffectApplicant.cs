namespace Brindlefog;

public interface IEffectApplicant
{
    /// <summary>Puts an effect on it, unless it carries this very one already.</summary>
    void ApplyEffect(Effect effect);
}
