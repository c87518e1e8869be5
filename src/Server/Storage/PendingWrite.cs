/*
 * Runs one queued change within a shared transaction. Run only stores the outcome, because it may
 * be repeated; Complete or Fail then passes it to whoever awaits Result.
 */
namespace Brindlefog.Server;

sealed class PendingWrite<T>(Func<Connection, T> work) : IWrite
{
    /// <summary>
    /// Awaiting code continues elsewhere, so it can't hold up the thread that calls Complete or
    /// Fail.
    /// </summary>
    readonly TaskCompletionSource<T> completion = new(TaskCreationOptions.RunContinuationsAsynchronously);
    T? result;
    Exception? failure;

    public Task<T> Result => completion.Task;

    public void Run(Connection db)
    {
        failure = null;

        // A failure undoes only this write, not the others in the transaction.
        db.Execute($"SAVEPOINT this_write");
        try
        {
            result = work(db);
        }
        catch (Exception exception) when (!DatabaseCorruption.IsCorruptionError(exception))
        {
            failure = exception;
            db.Execute($"ROLLBACK TO this_write");
        }
        // ROLLBACK TO leaves the savepoint open, so both paths must release it.
        db.Execute($"RELEASE this_write");
    }

    public void Complete()
    {
        if (failure is null)
            completion.SetResult(result!);
        else
            completion.SetException(failure);
    }

    public void Fail(Exception exception) => completion.SetException(failure ?? exception);
}
