namespace Brindlefog.Server;

/// <summary>A change that waits for its turn and then for the commit it shares with others.</summary>
interface IWrite
{
    /// <summary>Comes again when the data had to be mended before the commit.</summary>
    void Run(Connection db);

    void Complete();

    void Fail(Exception exception);
}
