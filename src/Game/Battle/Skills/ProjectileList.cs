namespace Brindlefog;

/// <summary>The projectiles that a participant has in the air.</summary>
public sealed class ProjectileList : ObservableList<Projectile>
{
    readonly List<Projectile> launched = [];

    /// <summary>The projectile starts in the next update, so that it can't arrive in the frame of its launch.</summary>
    public void Launch(Projectile projectile) => launched.Add(projectile);

    public void Update(float deltaTime)
    {
        if (launched.Count > 0)
        {
            foreach (var projectile in launched)
                Add(projectile);
            launched.Clear();
        }
        if (Count == 0)
            return;
        for (var i = 0; i < Count; i++)
            this[i].Update(deltaTime);
        for (var i = Count - 1; i >= 0; i--)
            if (this[i].IsDead)
                RemoveAt(i);
    }
}
