/*
 * Creates a uniquely named folder and deletes it with all its contents on disposal.
 */
namespace Engine.Tests;

sealed class TemporaryFolder : IDisposable
{
    public string Path { get; } = Directory.CreateTempSubdirectory("engine-test-").FullName;

    public void Dispose() => Directory.Delete(Path, recursive: true);
}
