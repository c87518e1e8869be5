namespace Brindlefog;

public interface IProjectileSpawner
{
    /// <summary>Those in the air.</summary>
    IReadOnlyObservableList<Projectile> Projectiles { get; }

    /// <summary>The projectile starts to fly in the next update.</summary>
    void AddProjectile(Projectile projectile);
}
