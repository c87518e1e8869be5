namespace Engine.Tests;

/// <summary>A folder with one small figure: a red body of 20 x 20 that stands on the ground, and a green arm of 10 x 4 on it.</summary>
sealed class FigureFolder : IDisposable
{
    /// <summary>Contains %41, which would become an A if the path were read as a URL.</summary>
    readonly string path = Directory.CreateTempSubdirectory("figures%41").FullName;

    public FigureFolder()
    {
        Write("builds.json", """
            {
              "stick": {
                "draw_order": ["shadow", "body", "arm"],
                "parts": {
                  "shadow": {"parent": "ground", "pivot": [0, 0], "rest": [0, 0, 0]},
                  "arm": {"parent": "body", "pivot": [10, -20], "rest": [0, 0, 0]},
                  "body": {"parent": "ground", "pivot": [0, -10], "rest": [0, 0, 0]}
                },
                "animations": {
                  "wave": {"length": 1, "loop": false, "keys": {"arm": [[0], [1, 90]]}},
                  "turn": {"length": 1, "loop": false, "keys": {"body": [[0, 90, 0, 0, 1, 2]]}},
                  "hop": {"length": 0.5, "loop": true, "keys": {"body": [[0], [0.25, 0, 0, -8], [0.5]]}}
                }
              }
            }
            """);
        Write("folk.json", """{"tom": {"name": "Tom", "build": "stick", "parts": {"body": "tom_body", "arm": "tom_arm"}}}""");
        Write("tom.svg", """
            <svg xmlns="http://www.w3.org/2000/svg"><defs>
              <g id="tom_body"><rect x="-10" y="-10" width="20" height="20" fill="#ff0000"/></g>
              <g id="tom_arm"><rect x="0" y="-2" width="10" height="4" fill="#00ff00"/></g>
            </defs></svg>
            """);
    }

    public void Write(string file, string text) => File.WriteAllText(Path.Combine(path, file), text);

    public FigureLibrary Open() => new(path) { WaitsForPictures = true };

    public Figure Tom() => new(Open().Find("tom", 1)) { BlendTime = 0 };

    public void Dispose() => Directory.Delete(path, recursive: true);
}
