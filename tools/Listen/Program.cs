var folder = Path.Combine(AppContext.BaseDirectory, "content", "sounds");
switch (args)
{
    case []:
        foreach (var name in SoundExport.Names(folder))
            Console.WriteLine(name);
        Console.WriteLine("""

            Listen NAME                 plays a sound until Enter is pressed
            Listen NAME --out FILE.wav  writes it to a file
            """);
        return 0;

    case [var name, "--out", var path]:
        using (var file = File.Create(path))
            return SoundExport.Write(folder, name, file) ? 0 : 1;

    case [var name]:
        using (var player = new SoundPlayer(folder))
        {
            await player.Ready;
            player.Play(name);
            player.Source(name).Play();
            Console.ReadLine();
        }

        return 0;

    default:
        Console.Error.WriteLine("Listen [NAME [--out FILE.wav]]");
        return 2;
}
