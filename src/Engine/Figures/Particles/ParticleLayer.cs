using System.Numerics;
using SkiaSharp;

namespace Engine.Figures.Particles;

/// <summary>Plays effects that nobody keeps: each goes away when its last particle has vanished, and is used again later.</summary>
public sealed class ParticleLayer(ParticleLibrary library)
{
    readonly List<ParticleEffect> playing = [];
    readonly Dictionary<string, Stack<ParticleEffect>> idle = [];

    public int Count => playing.Count;

    /// <returns>The effect, to move or to stop it while it plays. Do not keep it any longer: somebody else may get it then.</returns>
    public ParticleEffect Play(string name, Vector2 position)
    {
        var effect = idle.TryGetValue(name, out var spare) && spare.TryPop(out var used) ? used : library.Create(name);
        effect.Position = position;
        effect.Rate = 1;
        effect.Play();
        playing.Add(effect);
        return effect;
    }

    /// <returns>Whether the layer must be drawn again.</returns>
    public bool Update(float seconds)
    {
        var changed = playing.Count > 0;
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            var effect = playing[i];
            effect.Update(seconds);
            if (effect.IsAlive)
                continue;
            playing.RemoveAt(i);
            if (!idle.TryGetValue(effect.Name, out var spare))
                idle.Add(effect.Name, spare = []);
            spare.Push(effect);
        }
        return changed;
    }

    public void Draw(SKCanvas canvas)
    {
        foreach (var effect in playing)
            effect.Draw(canvas);
    }
}
