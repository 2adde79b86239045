using System.Diagnostics;
using System.IO;
using System.Text;
using Engine.Content;
using Engine.Running;

namespace Benchmarks;

/// <summary>Measures how a scene of 300 objects from 60 templates is opened, for the first time in the program and again.</summary>
static class SceneSubject
{
    [Subject("scene")]
    static void Measure(Bench bench)
    {
        string folder = Directory.CreateTempSubdirectory("scene").FullName;
        Directory.CreateDirectory(folder + "/templates");
        Directory.CreateDirectory(folder + "/scenes");
        for (int i = 0; i < 60; i++)
            File.WriteAllText($"{folder}/templates/Piece{i}.xml", $"""
                <object name="Piece{i}" layer="11" tag="WallTags_Stone"><BoxCollider size="1 {i} 1"/><MeshView mesh="BevelBox" colour="#8C93A3"/>
                  <object name="Top" position="0 {i} 0"><MeshView mesh="Box"/><SphereCollider radius="0.4"/></object></object>
                """);
        var scene = new StringBuilder("<scene>");
        for (int i = 0; i < 300; i++) scene.Append($"<object from=\"Piece{i % 60}\" position=\"{i} 0 {i % 7}\" angles=\"{i}\"/>\n");
        File.WriteAllText(folder + "/scenes/Arena.xml", scene.Append("</scene>").ToString());

        double Open()
        {
            using var run = Headless.Start(folder);
            SceneChange.Request("Arena");
            long start = Stopwatch.GetTimestamp();
            run.Frames();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        bench.Print("scene.first", Open(), "ms");
        for (int i = 0; i < 20; i++) Open();
        bench.Print("scene.again", Open(), "ms");
        Directory.Delete(folder, true);
    }
}
