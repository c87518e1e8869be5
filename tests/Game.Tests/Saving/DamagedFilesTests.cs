/*
 * Runs SaveKill's damage scenarios many times over.
 */
namespace Brindlefog.Tests;

public class DamagedFilesTests
{
    [Fact]
    public async Task Account_and_save_survive_a_damaged_page_in_the_database_of_the_server()
    {
        // Zero would mean that no page was ever damaged and the run proved nothing.
        var damagedPages = await SaveKill.PageRun.Repeat(100, _ => { });
        Assert.NotEqual(0, damagedPages);
    }

    [Fact]
    public Task A_save_can_still_be_loaded_after_files_were_damaged_if_one_copy_is_intact() => SaveKill.DamageRun.Repeat(20);
}
