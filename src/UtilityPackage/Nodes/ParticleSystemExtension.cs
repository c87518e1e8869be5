namespace Brindlefog.Utilities;

public static class ParticleSystemExtension
{
    /// <summary>Particles that already exist stay until their end.</summary>
    public static void EnableEmission(this ParticleNode particleSystem, bool enabled)
    {
        if (enabled)
            particleSystem.Play();
        else
            particleSystem.Stop();
    }

    /// <summary>A factor on the effect's own number of particles per second.</summary>
    public static float GetEmissionRate(this ParticleNode particleSystem) => particleSystem.Rate;

    public static void SetEmissionRate(this ParticleNode particleSystem, float emissionRate) => particleSystem.Rate = emissionRate;
}
