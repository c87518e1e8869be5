/*
 * Checks that ModuleManager finds a module only by the exact type it was registered under, even if
 * its OnRegister throws.
 */
namespace Brindlefog.Tests;

public class ModuleManagerTests
{
    interface INamed : IModule;

    sealed class Sample : INamed
    {
        public bool IsDisposed { get; private set; }

        public void OnRegister() => throw new InvalidOperationException("A module that fails stays registered.");

        public void Dispose() => IsDisposed = true;
    }

    [Fact]
    public void A_module_is_found_only_by_its_registered_type_until_it_is_replaced_or_unregistered()
    {
        var (first, second) = (new Sample(), new Sample());
        ModuleManager.RegisterModule<INamed>(first);
        Assert.Same(first, ModuleManager.GetModule<INamed>());
        Assert.Null(ModuleManager.GetModule<Sample>());

        ModuleManager.RegisterModule<INamed>(second);
        Assert.Same(second, ModuleManager.GetModule<INamed>());
        ModuleManager.UnregisterModule<INamed>();
        // Replacing a module doesn't dispose it, so the first one stays usable, whereas
        // unregistering disposes the second and leaves nothing to find.
        Assert.Equal((false, true, null), (first.IsDisposed, second.IsDisposed, ModuleManager.GetModule<INamed>()));
    }
}
