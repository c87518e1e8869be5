namespace Brindlefog;

public interface IProjectileSpawner
{
    /// <summary>The projectiles in the air.</summary>
    IReadOnlyObservableList<Projectile> Projectiles { get; }

    /// <summary>The projectile starts to move in the next update.</summary>
    void AddProjectile(Projectile projectile);
}
