// Lists the sounds, plays one, or writes one to a file, depending on the arguments. An unknown
// name ends the program with 1 before the switch, so the cases below can look up the name
// directly.
var folder = Path.Combine(AppContext.BaseDirectory, "content", "sounds");
var sounds = SoundLibrary.Load(folder).Sounds;
if (args.Length > 0 && !sounds.ContainsKey(args[0]))
{
    Console.Error.WriteLine($"There is no sound {args[0]}. Start without arguments to list them all.");
    return 1;
}

switch (args)
{
    case []:
        foreach (var name in sounds.Keys)
            Console.WriteLine(name);
        Console.WriteLine("""

            dotnet run --project tools/Listen -- NAME                 plays one of these sounds; press Enter to end
            dotnet run --project tools/Listen -- NAME --out FILE.wav  writes it to a file
            """);
        return 0;

    case [var name, "--out", var path]:
        using (var file = File.Create(path))
            return SoundExport.Write(folder, name, file) ? 0 : 1;

    case [var name]:
        using (var player = new SoundPlayer(folder))
        {
            await player.Ready;
            // A loop is started through its source, other sounds directly by name.
            if (sounds[name].IsLoop)
                player.GetSource(name).Play();
            else
                player.Play(name);
            // Keeps the player from being disposed, which would otherwise happen right after the
            // sound starts.
            Console.ReadLine();
        }

        return 0;

    // Reached only with a known name followed by other arguments than --out and a path.
    default:
        Console.Error.WriteLine("Write NAME, or NAME --out FILE.wav. Start without arguments for more.");
        return 2;
}
