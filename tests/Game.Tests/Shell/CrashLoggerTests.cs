/*
 * Follows logged errors from the CrashLogger into data/savelog.txt and on to a mail, with a
 * temporary folder and a local Post function in place of a mail server. Start and End imitate
 * program runs: a new logger looks at what the last one left in the file and tries to mail it.
 * Post fails while isDisconnected is set, and the file must then keep its errors.
 */
using System.Net.Mail;

namespace Brindlefog.Tests;

public sealed class CrashLoggerTests
{
    [Fact]
    public void Errors_stay_in_their_file_until_they_have_been_mailed()
    {
        using var stage = new TestStage { KeepsFailures = true };
        var folder = new DataFolder(Directory.CreateTempSubdirectory("brindlefog-").FullName);
        var mails = new List<string>();
        var isDisconnected = true;
        var logger = Start();
        Log.Error("A mine without a floor.");
        Log.Info("Nothing.");
        // The file is written in the background, so the test waits for the text to arrive.
        stage.WaitUntil(() => folder.ReadText("data/savelog.txt")?.Contains("floor") == true);
        Assert.Empty(mails);
        End();

        // A run without a connection and without new errors must not lose the old ones.
        logger = Start();
        End();
        Assert.Contains("floor", folder.ReadText("data/savelog.txt"));

        isDisconnected = false;
        logger = Start();
        Assert.Contains("A mine without a floor.", Assert.Single(mails));
        Assert.DoesNotContain("Nothing.", mails[0]);
        End();
        // Tests that run in parallel log failures on purpose. Reading waits until the folder has written them.
        folder.Read("data/savelog.txt");
        Directory.Delete(folder.Path, recursive: true);

        CrashLogger Start()
        {
            var started = stage.Show(new CrashLogger(folder, new("mail.example", "game@mail.example", "secret", "makers@mail.example"), Post));
            // Reading waits for pending writes, and the steps after it give the logger time to
            // mail.
            stage.Run(folder.ReadAsync("data/savelog.txt"));
            stage.Step(5);
            return started;
        }

        void End()
        {
            logger.Destroy();
            stage.Step();
        }

        Task Post(MailMessage mail)
        {
            if (isDisconnected)
                throw new SmtpException("There is no connection.");
            mails.Add(mail.Body);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void An_error_that_repeats_in_every_frame_does_not_fill_the_file()
    {
        using var stage = new TestStage { KeepsFailures = true };
        var folder = new DataFolder(Directory.CreateTempSubdirectory("brindlefog-").FullName);
        var logger = stage.Show(new CrashLogger(folder, new("mail.example", "game@mail.example", "secret", "makers@mail.example"), _ => Task.CompletedTask));
        for (var frame = 0; frame < 1000; frame++)
            Log.Error("A stair too few.");
        logger.Destroy();
        stage.Step();
        // Splitting at a word gives one part more than it has occurrences, hence the minus one.
        // The error must be there at least once, but far fewer than 1000 times.
        Assert.InRange(folder.ReadText("data/savelog.txt")!.Split("stair").Length - 1, 1, 200);
        Directory.Delete(folder.Path, recursive: true);
    }
}
