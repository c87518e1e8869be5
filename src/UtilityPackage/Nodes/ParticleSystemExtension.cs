namespace Brindlefog.Utilities;

public static class ParticleSystemExtension
{
    /// <summary>Particles that already exist stay until their end.</summary>
    public static void EnableEmission(this Particles particleSystem, bool enabled)
    {
        if (enabled)
            particleSystem.Play();
        else
            particleSystem.Stop();
    }

    /// <summary>Multiplies how many particles the effect emits.</summary>
    public static float GetEmissionRate(this Particles particleSystem) => particleSystem.Rate;

    public static void SetEmissionRate(this Particles particleSystem, float emissionRate) => particleSystem.Rate = emissionRate;
}
