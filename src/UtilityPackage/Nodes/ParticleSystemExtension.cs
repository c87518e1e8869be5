namespace Brindlefog.Utilities;

public static class ParticleSystemExtension
{
    /// <summary>What flies already goes on until its end.</summary>
    public static void EnableEmission(this Particles particleSystem, bool enabled)
    {
        if (enabled)
            particleSystem.Play();
        else
            particleSystem.Stop();
    }

    /// <summary>By how much more particles appear than the effect has by itself.</summary>
    public static float GetEmissionRate(this Particles particleSystem) => particleSystem.Rate;

    public static void SetEmissionRate(this Particles particleSystem, float emissionRate) => particleSystem.Rate = emissionRate;
}
